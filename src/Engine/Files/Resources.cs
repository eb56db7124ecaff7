namespace Harborside.Engine;

/// <summary>
/// Reads files that are installed with the program. They are named by their path below a folder:
/// "Properties/game_constants.game.properties". Files that were added after the start of the program aren't found. Thread-safe.
/// </summary>
public sealed class Resources
{
    private static readonly Lazy<PictureLibrary> LazyPictures = new(() => new(Path.Combine(AppContext.BaseDirectory, "pictures.pack")));

    private readonly Dictionary<string, ProgramFile> _files = [];

    public Resources(string folder)
    {
        foreach (var path in Directory.Exists(folder) ? Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories) : [])
        {
            var file = new ProgramFile(path);
            file.Open();
            _files.Add(Path.GetRelativePath(folder, path).Replace('\\', '/'), file);
        }
    }

    /// <summary>The files that game designers edit: game data, maps and texts.</summary>
    public static Resources Content { get; } = new(Path.Combine(AppContext.BaseDirectory, "content"));

    /// <summary>All pictures of the game.</summary>
    public static PictureLibrary Pictures => LazyPictures.Value;

    /// <summary>Whether content and pictures are installed. Without them, the game can't show anything.</summary>
    public static bool AreInstalled => Content._files.Count > 0 && Pictures.Names.Count > 0;

    /// <summary>Returns null if the file doesn't exist.</summary>
    public string? ReadText(string path)
    {
        if (_files.GetValueOrDefault(path) is not { } file)
            return null;
        using var reader = new StreamReader(new MemoryStream(file.ReadToEnd()));
        return reader.ReadToEnd();
    }

    /// <summary>The paths of all files below a folder, in the same order on every system.</summary>
    public IReadOnlyList<string> List(string folder) =>
        [.. _files.Keys.Where(path => path.StartsWith(folder.TrimEnd('/') + '/', StringComparison.Ordinal)).Order(StringComparer.Ordinal)];
}
