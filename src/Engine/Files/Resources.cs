namespace Harborside.Engine;

/// <summary>
/// Files that come with the program, by their path below one folder: "Properties/game_constants.game.properties". They are those that lay
/// there at the start. What isn't among them is null. May be used from any thread.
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

    /// <summary>What a designer of the game edits.</summary>
    public static Resources Content { get; } = new(Path.Combine(AppContext.BaseDirectory, "content"));

    /// <summary>What the artists of the game made.</summary>
    public static PictureLibrary Pictures => LazyPictures.Value;

    /// <summary>Whether content and pictures are there. Without them the game can't show anything.</summary>
    public static bool AreInstalled => Content._files.Count > 0 && Pictures.Names.Count > 0;

    public string? ReadText(string path)
    {
        if (_files.GetValueOrDefault(path) is not { } file)
            return null;
        using var reader = new StreamReader(new MemoryStream(file.ReadToEnd()));
        return reader.ReadToEnd();
    }

    /// <summary>The paths of all files below a folder, in an order that is the same everywhere.</summary>
    public IReadOnlyList<string> List(string folder) =>
        [.. _files.Keys.Where(path => path.StartsWith(folder.TrimEnd('/') + '/', StringComparison.Ordinal)).Order(StringComparer.Ordinal)];
}
