using System.Text.RegularExpressions;

namespace Harborside.Game.Core;

/// <summary>
/// Where downloaded packs are kept: a folder for each key, and in it one for each language. Keys and file names come from servers and
/// saves, so every path is made here, of names that mean the same on every system. May be used from any thread.
/// </summary>
internal sealed partial class PackFolder(string root)
{
    /// <exception cref="InvalidDataException">One of the names is no plain name.</exception>
    public string GetAssetPath(string key, string isoCode) => Path.Combine(root, Check(key), Check(isoCode));

    /// <summary>The path of a file below the folder of a pack.</summary>
    /// <inheritdoc cref="GetAssetPath"/>
    public static string GetFilePath(string folder, string file) => Path.Combine([folder, .. file.Split('/').Select(Check)]);

    /// <summary>Deletes one language of a pack.</summary>
    public void Delete(string key, string isoCode)
    {
        if (IsPlain(key) && IsPlain(isoCode))
            Delete(GetAssetPath(key, isoCode));
    }

    /// <summary>Deletes all packs that nobody knows any more.</summary>
    public void DeleteAllBut(IReadOnlyCollection<string> keys)
    {
        if (!Directory.Exists(root))
            return;
        foreach (var folder in Directory.GetDirectories(root))
        {
            var key = Path.GetFileName(folder);
            if (keys.Contains(key))
                continue;
            Log.Warning($"[RequestableAssets] Key '{key}' was not found in the downloaded assets. Deleting the downloaded asset.");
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
            Log.Warning($"[RequestableAssets] {folder} stays for now: {exception.Message}");
        }
    }

    private static string Check(string name) => IsPlain(name) ? name : throw new InvalidDataException($"'{name}' is no plain name");

    private static bool IsPlain(string name) => PlainName().IsMatch(name) && !DeviceName().IsMatch(name);

    [GeneratedRegex(@"^[\w@(+-]([\w .,@()+-]{0,98}[\w@)+-])?\z", RegexOptions.CultureInvariant)]
    private static partial Regex PlainName();

    // Opening these talks to hardware on Windows, whatever follows the dot.
    [GeneratedRegex(@"^(con|prn|aux|nul|com\d|lpt\d)(\.|\z)", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex DeviceName();
}
