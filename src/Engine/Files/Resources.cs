namespace Harborside.Engine;

/// <summary>
/// Files that come with the program, by their path below one folder: "Properties/game_constants.game.properties".
/// What doesn't exist, or lies outside that folder, is null. May be used from any thread.
/// </summary>
public sealed class Resources(string folder)
{
    private static readonly Lazy<PictureLibrary> LazyPictures = new(() => new(Path.Combine(AppContext.BaseDirectory, "pictures.pack")));

    private readonly string _root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)) + Path.DirectorySeparatorChar;

    /// <summary>What a designer of the game edits.</summary>
    public static Resources Content { get; } = new(Path.Combine(AppContext.BaseDirectory, "content"));

    /// <summary>What the artists of the game made.</summary>
    public static PictureLibrary Pictures => LazyPictures.Value;

    public string? ReadText(string path) => Find(path) is { } file ? File.ReadAllText(file) : null;

    /// <summary>The paths of all files below a folder, in an order that is the same everywhere.</summary>
    public IReadOnlyList<string> List(string path)
    {
        var start = Path.GetFullPath(path, _root);
        if (!IsInside(start) || !Directory.Exists(start))
            return [];
        return
        [
            .. Directory.EnumerateFiles(start, "*", SearchOption.AllDirectories)
                .Select(file => file[_root.Length..].Replace('\\', '/'))
                .Order(StringComparer.Ordinal),
        ];
    }

    private string? Find(string path)
    {
        var file = Path.GetFullPath(path, _root);
        return IsInside(file) && File.Exists(file) ? file : null;
    }

    private bool IsInside(string path) => path.StartsWith(_root, StringComparison.Ordinal);
}
