namespace Harborside.Studio;

/// <summary>Finds the folders of the project, independent of the current directory.</summary>
public static class Repository
{
    public static string Root { get; } = Find(AppContext.BaseDirectory);

    public static string Assets => Path.Combine(Root, "assets");

    private static string Find(string folder) =>
        File.Exists(Path.Combine(folder, "Harborside.slnx")) ? folder
        : Path.GetDirectoryName(folder) is { } parent ? Find(parent)
        : throw new DirectoryNotFoundException("The studio must be inside the project's folder.");
}
