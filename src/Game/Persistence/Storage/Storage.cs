using Harborside.Engine;

namespace Harborside.Game.Persistence;

/// <summary>
/// The save of one folder: a tree in memory and a short history of numbered files, a new number for every day. Only one store at a time
/// may save into a folder.
/// </summary>
public sealed class Storage
{
    private const string CreationKey = "~Creation~";
    private const string UpdateKey = "~Update~";
    private const string VersionKey = "~Version~";

    private readonly SaveFolder? _folder;
    private readonly ITimeSource _time;
    private readonly TaggedWriter _writer = new();
    private Task<bool> _writing = Task.FromResult(true);

    /// <summary>Loads the newest save that makes sense.</summary>
    /// <param name="path">The folder, or null for a store that lives in memory only.</param>
    /// <param name="time">The device clock, by which versions grow old.</param>
    /// <param name="skipped">How many better saves were tried, and no game could be made from them.</param>
    /// <exception cref="FileLockedException">The newest save can't be opened. To go on without it would end in writing over it.</exception>
    /// <exception cref="NoSaveLeftException">All saves were skipped.</exception>
    public Storage(string? path, ITimeSource? time = null, int skipped = 0)
    {
        _time = time ?? new SystemTime();
        if (path == null)
            return;
        _folder = new SaveFolder(path);
        (Root, var version, IsSound) = _folder.ReadAll().Skip(skipped).FirstOrDefault() ?? throw new NoSaveLeftException();
        IsFallback = _folder.IsFallback;
        // Its first save begins a new file, and leaves all others as they are.
        if (IsFallback)
            Root.Remove(CreationKey);
        // Somebody may have copied an old save to a new number, to go back to it. It must not continue under the old one.
        if (version > 0)
            Version = version;
    }

    /// <summary>Whether newer saves, or parts of this one, are damaged.</summary>
    public bool IsFallback { get; }

    /// <summary>Whether every value that was loaded is as it was written.</summary>
    public bool IsSound { get; }

    /// <summary>When the tree was last saved, by the device clock; null for a new one.</summary>
    public DateTime? UpdateTimestamp =>
        GetNumber(UpdateKey) is > 0 and var ticks && ticks <= DateTime.MaxValue.Ticks ? new DateTime(ticks, DateTimeKind.Utc) : null;

    public Dictionary<string, object?> Root { get; } = [];

    /// <summary>Why the last failed save failed. Later saves that succeed don't reset it.</summary>
    public StorageWarning StorageWarning { get; private set; }

    /// <summary>The last save that reached the disk, as it was written.</summary>
    public ReadOnlyMemory<byte> LastSave { get; private set; }

    private long Version
    {
        get => GetNumber(VersionKey);
        set => Root[VersionKey] = value;
    }

    /// <summary>The save string of a map: its bytes as Base64, to travel as text.</summary>
    public static string DictToString(Dictionary<string, object?> map) => Convert.ToBase64String(new TaggedWriter().Write(map).Span);

    /// <exception cref="FormatException">The text is no save string.</exception>
    public static Dictionary<string, object?>? StringToDict(string text)
    {
        var stream = Convert.FromBase64String(text);
        return stream is [TaggedFormat.Null, ..] ? null : TaggedReader.ReadMap(stream);
    }

    /// <summary>The map under a key of the root. Whatever else is there gives way to a new one.</summary>
    public Dictionary<string, object?> GetDictionary(string key)
    {
        if (Root.GetValueOrDefault(key) is Dictionary<string, object?> map)
            return map;
        Root[key] = map = [];
        return map;
    }

    /// <summary>Writes the tree to disk and tells whether that worked.</summary>
    public bool Save() => SaveInBackground().Result;

    /// <summary>Like <see cref="Save"/>, but only the tree is read at once. A disk can take longer than a frame.</summary>
    public Task<bool> SaveInBackground()
    {
        if (_folder == null)
            return Task.FromResult(false);
        _writing.Wait();
        StampVersion(_time.UtcNow.Ticks);
        var version = Version;
        try
        {
            var save = _writer.Write(Root);
            _writing = Task.Run(() =>
            {
                if (!Report(_folder.Write(save.Span, version)))
                    return false;
                LastSave = save.ToArray();
                return true;
            });
            return _writing;
        }
        catch (InvalidOperationException exception)
        {
            Log.Error($"Unable to save dictionary: {exception.Message}: {exception.InnerException?.Message}");
            return Task.FromResult(Report(StorageWarning.Unknown));
        }
    }

    /// <summary>Takes note of how a save went and tells whether it worked.</summary>
    internal bool Report(StorageWarning warning)
    {
        if (warning == StorageWarning.None)
            return true;
        StorageWarning = warning;
        return false;
    }

    private void StampVersion(long now)
    {
        Root[UpdateKey] = now;
        // The device clock may also have been set back.
        if (Math.Abs(now - Math.Clamp(GetNumber(CreationKey), 0, DateTime.MaxValue.Ticks)) < TimeSpan.TicksPerDay)
            return;
        Root[CreationKey] = now;
        Version++;
    }

    private long GetNumber(string key) => Root.GetValueOrDefault(key) is long number ? number : 0;
}
