namespace Harborside.Game.Persistence;

/// <summary>
/// The save in a folder: a tree in memory, and a short history of numbered files, with a new number each day. Only one object at a time can
/// save into a folder.
/// </summary>
public sealed partial class Storage
{
    private const string CreationKey = "~Creation~";
    private const string UpdateKey = "~Update~";
    private const string VersionKey = "~Version~";

    private readonly SaveFolder? _folder;
    private readonly ITimeSource _time;
    private readonly TaggedWriter _writer = new();
    private Task<bool> _writing = Task.FromResult(true);

    /// <summary>Loads the newest usable save.</summary>
    /// <param name="path">The folder, or null for a storage that only exists in memory.</param>
    /// <param name="time">The device clock, which decides when a new version number begins.</param>
    /// <param name="skipped">How many better saves to skip, because no game could be created from them.</param>
    /// <exception cref="FileLockedException">The newest save can't be opened. Continuing without it would overwrite it later.</exception>
    /// <exception cref="NoSaveLeftException">All saves were skipped.</exception>
    public Storage(string? path, ITimeSource? time = null, int skipped = 0)
    {
        _time = time ?? new SystemTime();
        if (path == null)
            return;
        _folder = new SaveFolder(path);
        (Root, var version, IsSound) = _folder.ReadAll().Skip(skipped).FirstOrDefault() ?? throw new NoSaveLeftException();
        IsFallback = _folder.IsFallback;
        // Without this key the next save gets a new version number, so that it doesn't overwrite any of the existing files.
        if (IsFallback)
            Root.Remove(CreationKey);
        // The file name decides, not the number in the file: the player may have copied an old save to a new number to return to it.
        if (version > 0)
            Version = version;
    }

    /// <summary>Whether newer saves, or parts of this one, are damaged.</summary>
    public bool IsFallback { get; }

    /// <summary>Whether the checksum of the loaded save matches.</summary>
    public bool IsSound { get; }

    /// <summary>When the loaded tree was last saved, by the device clock; null for a new one.</summary>
    public DateTime? UpdateTimestamp
    {
        get => GetTime(UpdateKey);
        set => Root[UpdateKey] = GetTicks(value);
    }

    /// <summary>When the current version number began, by the device clock. The next one follows after a day.</summary>
    public DateTime? CreationTimestamp
    {
        get => GetTime(CreationKey);
        set => Root[CreationKey] = GetTicks(value);
    }

    /// <summary>The number in the name of the file.</summary>
    public long Version
    {
        get => GetNumber(VersionKey);
        set => Root[VersionKey] = value;
    }

    public Dictionary<string, object?> Root { get; } = [];

    /// <summary>The reason of the last failure to save. Successful saves don't reset it.</summary>
    public StorageWarning StorageWarning { get; private set; }

    /// <summary>The content of the last save, even if it couldn't be written to disk: visitors still see the current town.</summary>
    public ReadOnlyMemory<byte> LastSave { get; private set; }

    /// <summary>Converts a map to a save string, which is the Base64 encoding of its binary format.</summary>
    public static string DictToString(Dictionary<string, object?> map) => Convert.ToBase64String(new TaggedWriter().Write(map).Span);

    /// <exception cref="FormatException">The text isn't a save string.</exception>
    public static Dictionary<string, object?>? StringToDict(string text)
    {
        var stream = Convert.FromBase64String(text);
        return stream is [TaggedFormat.Null, ..] ? null : TaggedReader.ReadMap(stream);
    }

    /// <summary>
    /// The map stored under a key of the root. If the key is missing or has a value of another type, it is replaced by a new map. An empty
    /// key gives a map that isn't saved.
    /// </summary>
    public Dictionary<string, object?> GetDictionary(string? key)
    {
        if (string.IsNullOrEmpty(key))
            return [];
        if (Root.GetValueOrDefault(key) is Dictionary<string, object?> map)
            return map;
        Root[key] = map = [];
        return map;
    }

    /// <summary>Writes the tree to disk and returns whether that worked.</summary>
    public bool Save() => SaveInBackground().Result;

    /// <summary>
    /// Like <see cref="Save"/>, but writes to disk on a worker thread, because that can take longer than a frame. The tree is read before
    /// the method returns.
    /// </summary>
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
                LastSave = save.ToArray();
                return Report(_folder.Write(save.Span, version));
            });
            return _writing;
        }
        catch (InvalidOperationException exception)
        {
            Log.Error($"Unable to save dictionary: {exception.Message}: {exception.InnerException?.Message}");
            return Task.FromResult(Report(StorageWarning.Unknown));
        }
    }

    /// <summary>Stores the error of a save, if any, and returns whether the save worked.</summary>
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
        // Abs, because the device clock may have been set back.
        if (Math.Abs(now - Math.Clamp(GetNumber(CreationKey), 0, DateTime.MaxValue.Ticks)) < TimeSpan.TicksPerDay)
            return;
        Root[CreationKey] = now;
        Version++;
    }

    private static long GetTicks(DateTime? time) => time?.ToUniversalTime().Ticks ?? 0;

    private DateTime? GetTime(string key) =>
        GetNumber(key) is > 0 and var ticks && ticks <= DateTime.MaxValue.Ticks ? new DateTime(ticks, DateTimeKind.Utc) : null;

    private long GetNumber(string key) => Root.GetValueOrDefault(key) is long number ? number : 0;
}
