using System.Globalization;
using Harborside.Engine;

namespace Harborside.Game.Persistence;

/// <summary>The tree of a save file, and the number in the file's name.</summary>
internal sealed record LoadedSave(Dictionary<string, object?> Root, long Version);

/// <summary>
/// The numbered save files of a folder: "Data", "Data1", "Data2" and so on. The highest number is the newest. What it held one save ago
/// stays beside it, since on the first day there is no other.
/// </summary>
internal sealed class SaveFolder(string path)
{
    private const string FilePrefix = "Data";
    private const string PreviousPrefix = "previous_";
    private const int KeptFiles = 14;

    // Whoever reads on past a save could do nothing with it.
    private readonly List<string> _passedOver = [];

    /// <summary>Whether the save that was read last has to stand in for a better one.</summary>
    public bool HasPassedOver => _passedOver.Count > 0;

    /// <summary>
    /// The saves that make sense, the best first: from the newest to the oldest, then those whose checksum says that something is wrong in
    /// them. Only where there is no sound save at all, a new one follows.
    /// </summary>
    /// <exception cref="FileLockedException">A save can't be opened.</exception>
    public IEnumerable<LoadedSave> ReadAll()
    {
        _passedOver.Clear();
        var damaged = new List<LoadedSave>();
        var files = ListFiles(PreviousPrefix + FilePrefix).Concat(ListFiles(FilePrefix)).OrderBy(save => save.Version);
        var sound = 0;
        foreach (var (file, version) in files.Reverse())
        {
            var root = Read(file, out var isWhole);
            if (root != null && isWhole)
            {
                sound++;
                yield return new LoadedSave(root, version);
            }
            else
            {
                Log.Warning("Failed to load file! Will try to load a backup!");
                if (root != null)
                    damaged.Add(new LoadedSave(root, version));
            }
            _passedOver.Add(file);
        }
        foreach (var save in damaged)
            yield return save;
        if (sound == 0)
            yield return new LoadedSave([], Version: 0);
    }

    /// <summary>Writes the file of a version; a new version takes the place of the oldest one. Gives what went wrong.</summary>
    public StorageWarning Write(ReadOnlySpan<byte> save, long version, bool isNewVersion)
    {
        var name = version == 0 ? FilePrefix : FilePrefix + version.ToString(CultureInfo.InvariantCulture);
        var file = Path.Combine(path, name);
        try
        {
            Directory.CreateDirectory(path);
            SetPassedOverAside();
            DeleteOldest(isNewVersion ? KeptFiles - 1 : KeptFiles);
            if (isNewVersion)
                DeleteAll(Directory.GetFiles(path, PreviousPrefix + "*"));
            TaggedFile.Write(file, save, Path.Combine(path, "tmp_" + name), Path.Combine(path, PreviousPrefix + name));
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

    // Not before something better is written: a game that can't start at all must leave everything as it was.
    private void SetPassedOverAside()
    {
        foreach (var file in _passedOver.Where(File.Exists))
            SafeFile.SetAside(file);
        _passedOver.Clear();
    }

    private void DeleteOldest(int kept) => DeleteAll(ListFiles(FilePrefix).SkipLast(kept).Select(save => save.File));

    private static void DeleteAll(IEnumerable<string> files)
    {
        foreach (var file in files)
        {
            try
            {
                File.Delete(file);
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                Log.Warning($"Unable to delete dictionary at {file}: {exception.Message}");
            }
        }
    }

    // Oldest first.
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
