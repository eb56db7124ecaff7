using System.Text.RegularExpressions;

namespace Harborside.Game.Core;

/// <summary>
/// The folder of downloaded packs, with a subfolder for each key, and in that one for each language. Keys and file names come from servers
/// and saves, so this class creates all paths, and only accepts names that are safe on every operating system. Can be used from any thread.
/// </summary>
internal sealed partial class PackFolder(string root)
{
    /// <exception cref="InvalidDataException">A name contains characters that aren't allowed.</exception>
    public string GetAssetPath(string key, string isoCode) => Path.Combine(root, Check(key), Check(isoCode));

    /// <summary>The path of a file below the folder of a pack.</summary>
    /// <inheritdoc cref="GetAssetPath"/>
    public static string GetFilePath(string folder, string file) => Path.Combine([folder, .. file.Split('/').Select(Check)]);

    /// <summary>Deletes the files of a pack in one language.</summary>
    public void Delete(string key, string isoCode)
    {
        if (IsPlain(key) && IsPlain(isoCode))
            Delete(GetAssetPath(key, isoCode));
    }

    /// <summary>Deletes the packs whose keys aren't in the collection.</summary>
    public void DeleteAllBut(IReadOnlyCollection<string> keys)
    {
        if (!Directory.Exists(root))
            return;
        foreach (var folder in Directory.GetDirectories(root))
        {
            var key = Path.GetFileName(folder);
            if (keys.Contains(key))
                continue;
            RequestableAssets.Debug.LogWarning($"Key '{key}' was not found in the downloaded assets. Deleting the downloaded asset.");
            Delete(folder);
        }
    }

    private static void Delete(string folder)
    {
        try
        {
            if (Directory.Exists(folder))
                Directory.Delete(folder, recursive: true);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            RequestableAssets.Debug.LogWarning($"Failed to delete {folder}; trying again at the next start: {exception.Message}");
        }
    }

    private static string Check(string name) =>
        IsPlain(name) ? name : throw new InvalidDataException($"'{name}' isn't a valid file or folder name");

    private static bool IsPlain(string name) => PlainName().IsMatch(name) && !DeviceName().IsMatch(name);

    [GeneratedRegex("""^(?![. ])[^\p{Cc}<>:"/\\|?*]+(?<![. ])\z""", RegexOptions.CultureInvariant)]
    private static partial Regex PlainName();

    // On Windows, these names refer to devices, with any extension.
    [GeneratedRegex(@"^(con|prn|aux|nul|conin\$|conout\$|(com|lpt)[\d¹²³]) *(\.|\z)", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex DeviceName();
}
