using System.Globalization;
using Harborside.Engine;

namespace Harborside.Game.Persistence;

/// <summary>The numbered save files of a folder: "Data", "Data1", "Data2" and so on. The highest number is the newest.</summary>
internal sealed class SaveFolder(string path)
{
    private const string FilePrefix = "Data";
    private const int KeptFiles = 14;

    /// <summary>The newest save that makes sense, with the number of its file. Damaged ones are set aside on the way.</summary>
    public (Dictionary<string, object?> Root, long Version)? LoadNewest()
    {
        foreach (var (file, version) in ListSaveFiles().Reverse())
        {
            if (Load(file) is { } root)
                return (root, version);
            Log.Warning("Failed to load file! Will try to load a backup!");
        }
        return null;
    }

    /// <summary>Writes the file of a version; a new version takes the place of the oldest one. Gives what went wrong.</summary>
    public StorageWarning Write(ReadOnlySpan<byte> save, long version, bool isNewVersion)
    {
        var name = version == 0 ? FilePrefix : FilePrefix + version.ToString(CultureInfo.InvariantCulture);
        var file = Path.Combine(path, name);
        try
        {
            Directory.CreateDirectory(path);
            DeleteOldest(isNewVersion ? KeptFiles - 1 : KeptFiles);
            SafeFile.Write(file, save, Path.Combine(path, "tmp_" + name));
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

    private static Dictionary<string, object?>? Load(string file)
    {
        try
        {
            return TaggedFile.Read(file);
        }
        catch (FileNotFoundException)
        {
            return null;
        }
        catch (Exception exception) when (exception is FormatException or IOException and not FileLockedException)
        {
            Log.Error($"Unable to load dictionary to {file}: {exception.Message}");
            return null;
        }
    }

    private void DeleteOldest(int kept)
    {
        foreach (var (file, _) in ListSaveFiles().SkipLast(kept))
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
    private IReadOnlyList<(string File, long Version)> ListSaveFiles() =>
        Directory.Exists(path)
            ? [.. Directory.GetFiles(path, FilePrefix + "*").Select(file => (file, GetVersion(file))).OrderBy(save => save.Item2)]
            : [];

    private static long GetVersion(string file)
    {
        var number = Path.GetFileName(file)[FilePrefix.Length..];
        if (number == "")
            return 0;
        if (!long.TryParse(number, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var version))
            Log.Warning($"Unable to parse fileVersion of {file}: '{number}' is not a number");
        return version;
    }
}
