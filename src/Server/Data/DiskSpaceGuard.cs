namespace Harborside.Server;

/// <summary>
/// Sees that the disk never gets so full that nobody can sign in: what is large is refused before, and a file keeps a little room free for when
/// somebody else takes the rest.
/// </summary>
public sealed class DiskSpaceGuard(string folder, Action<Exception> report)
{
    private const long Least = 64 << 20, LeastForWords = 16 << 20, Reserved = 16 << 20;

    private readonly string _reserve = Path.Combine(folder, "reserve");
    private readonly AsyncLocal<bool> _isVital = new();
    private readonly Lock _lock = new();
    private bool? _isReserved;

    /// <summary>How much is free.</summary>
    internal Func<long> Measure { get; set; } = () => new DriveInfo(folder).AvailableFreeSpace;

    /// <summary>Whether the caller may write a few words. The last room is for what is vital.</summary>
    public bool IsOpen => _isVital.Value || Measure() >= LeastForWords;

    /// <summary>Until it is disposed the caller may write: a full disk must not keep him from his town.</summary>
    public IDisposable Open()
    {
        _isVital.Value = true;
        return new Visit(this);
    }

    /// <summary>Whether there is room for more than a few words.</summary>
    public bool IsPlenty()
    {
        var isPlenty = Measure() >= Least;
        lock (_lock)
        {
            if (isPlenty != _isReserved)
                Reserve(isPlenty);
        }
        return isPlenty;
    }

    /// <summary>
    /// Frees a little room, enough for a few words: whatever has filled the disk takes the rest of it at once. Returns false when there is nothing
    /// to give.
    /// </summary>
    public bool GiveUp(int bytes = 32 << 10)
    {
        lock (_lock)
        {
            if (_isReserved != false)
                Reserve(isPlenty: false);
            using var file = new FileStream(_reserve, FileMode.OpenOrCreate, FileAccess.Write);
            if (file.Length == 0)
                return false;
            file.SetLength(Math.Max(0, file.Length - bytes));
            return true;
        }
    }

    private void Reserve(bool isPlenty)
    {
        _isReserved = isPlenty;
        if (!isPlenty)
            report(new IOException($"The disk of {folder} is full: towns are refused until there is room"));
        else
            Fill();
    }

    private sealed class Visit(DiskSpaceGuard room) : IDisposable
    {
        public void Dispose() => room._isVital.Value = false;
    }

    private void Fill()
    {
        using var file = new FileStream(_reserve, new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, PreallocationSize = Reserved });
        file.SetLength(Reserved);
    }
}
