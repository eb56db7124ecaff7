using System.Globalization;

namespace Harborside.Game.Persistence;

/// <summary>The content of a save file, and the version number from its name.</summary>
/// <param name="IsSound">Whether the file is readable and its checksum matches.</param>
internal sealed record LoadedSave(Dictionary<string, object?> Root, long Version, bool IsSound);

/// <summary>
/// The numbered save files of a folder: "Data", "Data1", "Data2" and so on. The highest number is the newest. The previous content of the
/// newest file is kept as "previous_Data…", because on the first day there is no other file.
/// </summary>
internal sealed class SaveFolder(string path)
{
    private const string FilePrefix = "Data";
    private const string PreviousPrefix = "previous_";
    private const int KeptFiles = 14;

    private readonly List<string> _damaged = [];

    /// <summary>Whether a better save than the one that was read last is damaged.</summary>
    public bool IsFallback { get; private set; }

    /// <summary>
    /// The readable saves, the best first: valid ones from the newest to the oldest, then those whose checksum doesn't match. If there is
    /// no valid save at all, an empty one follows. Enumerate further if no game can be created from a save. A save that replaces a damaged
    /// newer one has the version number of the newest, so that its next file gets a higher number than all others.
    /// </summary>
    /// <exception cref="FileLockedException">A save can't be opened.</exception>
    public IEnumerable<LoadedSave> ReadAll()
    {
        _damaged.Clear();
        IsFallback = false;
        var damaged = new List<LoadedSave>();
        var files = ListFiles(FilePrefix).Concat(ListFiles(PreviousPrefix + FilePrefix)).OrderByDescending(save => save.Version).ToList();
        var hasSound = false;
        foreach (var (file, version) in files)
        {
            var root = Read(file, out var isWhole);
            var save = new LoadedSave(root ?? [], IsFallback ? files[0].Version : version, root != null && isWhole);
            if (save.IsSound)
            {
                hasSound = true;
                yield return save;
            }
            else
            {
                Log.Warning("Failed to load file! Will try to load a backup!");
                _damaged.Add(file);
                if (root != null)
                    damaged.Add(save with { Version = files[0].Version });
            }
            IsFallback = true;
        }
        foreach (var save in damaged)
            yield return save;
        if (hasSound)
            yield break;
        // Renamed damaged files also show that there was a save before.
        IsFallback |= Directory.Exists(path) && Directory.EnumerateFiles(path, $"damaged*{FilePrefix}*").Any();
        yield return new LoadedSave([], files.FirstOrDefault().Version, IsSound: true);
    }

    /// <summary>
    /// Writes the file of a version, and then deletes old files. They are deleted last, because any of them may be the only valid one until
    /// then. Returns the error, if any.
    /// </summary>
    public StorageWarning Write(ReadOnlySpan<byte> save, long version)
    {
        var name = version == 0 ? FilePrefix : FilePrefix + version.ToString(CultureInfo.InvariantCulture);
        var file = Path.Combine(path, name);
        try
        {
            Directory.CreateDirectory(path);
            var previous = Path.Combine(path, PreviousPrefix + name);
            TaggedFile.Write(file, save, Path.Combine(path, "tmp_" + name), previous);
            ForEach(_damaged, SafeFile.SetAside);
            _damaged.Clear();
            ForEach(ListFiles(FilePrefix).SkipLast(KeptFiles).Select(old => old.File), File.Delete);
            ForEach(Directory.GetFiles(path, PreviousPrefix + "*").Where(old => old != previous), File.Delete);
            return StorageWarning.None;
        }
        catch (Exception exception)
        {
            Log.Error($"Unable to save dictionary to {file}: {exception.Message}");
            return exception switch
            {
                _ when SafeFile.IsDiskFull(exception) => StorageWarning.DiskFull,
                UnauthorizedAccessException when !Directory.Exists(path) => StorageWarning.CreateDirectoryUnauthorizedException,
                _ => StorageWarning.Unknown,
            };
        }
    }

    /// <summary>The numbered files, the oldest first.</summary>
    public IReadOnlyList<string> ListFiles() => [.. ListFiles(FilePrefix).Select(save => save.File)];

    /// <summary>Moves all save files into a subfolder, where they can still be found if this was a mistake.</summary>
    public void Delete()
    {
        var deleted = Directory.CreateDirectory(Path.Combine(path, "Deleted")).FullName;
        ForEach(
            ListFiles(FilePrefix).Concat(ListFiles(PreviousPrefix + FilePrefix)).Select(save => save.File),
            file => File.Move(file, Path.Combine(deleted, Path.GetFileName(file)), overwrite: true));
    }

    private static Dictionary<string, object?>? Read(string file, out bool isWhole)
    {
        try
        {
            return TaggedFile.Read(file, out isWhole);
        }
        catch (Exception exception) when (exception is FormatException or IOException and not FileLockedException)
        {
            Log.Error($"Unable to load dictionary to {file}: {exception.Message}");
            isWhole = false;
            return null;
        }
    }

    private static void ForEach(IEnumerable<string> files, Action<string> action)
    {
        foreach (var file in files)
        {
            try
            {
                action(file);
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                Log.Warning($"Unable to delete dictionary at {file}: {exception.Message}");
            }
        }
    }

    // In ascending order of their version.
    private IReadOnlyList<(string File, long Version)> ListFiles(string prefix) =>
        Directory.Exists(path)
            ? [.. Directory.GetFiles(path, prefix + "*").Select(file => (file, GetVersion(file, prefix))).OrderBy(save => save.Item2)]
            : [];

    private static long GetVersion(string file, string prefix)
    {
        var number = Path.GetFileName(file)[prefix.Length..];
        if (number == "")
            return 0;
        if (!long.TryParse(number, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var version))
            Log.Warning($"Unable to parse fileVersion of {file}: '{number}' is not a number");
        return version;
    }
}
