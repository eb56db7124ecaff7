namespace Harborside.Server;

/// <summary>
/// Keeps enough disk space free for players to sign in: large requests are refused early, and a reserve file occupies space that can be
/// freed when other programs have filled the disk.
/// </summary>
public sealed class DiskSpaceGuard(string folder, Action<Exception> report)
{
    private const long MinFreeForLargeWrites = 64 << 20, MinFreeForSmallWrites = 16 << 20, ReserveBytes = 16 << 20;

    private readonly string _reserve = Path.Combine(folder, "reserve");
    private readonly AsyncLocal<bool> _mayAlwaysWrite = new();
    private readonly Lock _lock = new();
    private bool? _wasPlenty;

    /// <summary>Returns the free space of the disk, in bytes.</summary>
    internal Func<long> MeasureFreeSpace { get; set; } = () => new DriveInfo(folder).AvailableFreeSpace;

    /// <summary>Whether the caller may write small amounts. The last 16 MB are for callers of <see cref="AllowWriting"/>.</summary>
    public bool CanWrite => _mayAlwaysWrite.Value || MeasureFreeSpace() >= MinFreeForSmallWrites;

    /// <summary>
    /// Lets the caller write even if the disk is nearly full, until the result is disposed. It is for requests without which players can't
    /// sign in and load their saves.
    /// </summary>
    public IDisposable AllowWriting()
    {
        _mayAlwaysWrite.Value = true;
        return new Permission(this);
    }

    /// <summary>Whether there is enough space for large requests, such as saves.</summary>
    public bool HasSpaceForLargeRequests()
    {
        var isPlenty = MeasureFreeSpace() >= MinFreeForLargeWrites;
        lock (_lock)
        {
            if (isPlenty != _wasPlenty)
                OnSpaceChanged(isPlenty);
        }
        return isPlenty;
    }

    /// <summary>
    /// Frees a part of the reserve file. Ask for little at first, because the program that has filled the disk may take the free space at once. Returns
    /// false if the reserve is used up.
    /// </summary>
    public bool ReleaseReserve(long bytes)
    {
        lock (_lock)
        {
            if (_wasPlenty != false)
                OnSpaceChanged(isPlenty: false);
            using var file = new FileStream(_reserve, FileMode.OpenOrCreate, FileAccess.Write);
            if (file.Length == 0)
                return false;
            file.SetLength(Math.Max(0, file.Length - bytes));
            return true;
        }
    }

    private void OnSpaceChanged(bool isPlenty)
    {
        _wasPlenty = isPlenty;
        if (!isPlenty)
            report(new IOException($"The disk of {folder} is nearly full. Saves are refused until there is more space"));
        else
            CreateReserve();
    }

    private sealed class Permission(DiskSpaceGuard guard) : IDisposable
    {
        public void Dispose() => guard._mayAlwaysWrite.Value = false;
    }

    private void CreateReserve()
    {
        using var file = new FileStream(
            _reserve, new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, PreallocationSize = ReserveBytes });
        file.SetLength(ReserveBytes);
    }
}
