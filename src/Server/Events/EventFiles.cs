namespace Harborside.Server;

/// <summary>The files of <c>content/events</c>, and the texts and pictures of the event packs. All are embedded in the program.</summary>
internal static class EventFiles
{
    /// <exception cref="FileNotFoundException">There is no such file.</exception>
    public static Stream Open(string name) =>
        typeof(EventFiles).Assembly.GetManifestResourceStream($"events/{name}") ?? throw new FileNotFoundException($"There is no {name}");

    public static bool Exists(string name) => typeof(EventFiles).Assembly.GetManifestResourceInfo($"events/{name}") != null;

    public static string ReadText(string name)
    {
        using var reader = new StreamReader(Open(name));
        return reader.ReadToEnd();
    }

    /// <summary>The lines of a file without comments and blank lines.</summary>
    public static IEnumerable<string> ReadLines(string name) =>
        ReadText(name).Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Where(line => line[0] != '#');
}
