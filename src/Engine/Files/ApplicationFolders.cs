namespace Harborside.Engine;

/// <summary>Where the application keeps its files.</summary>
public sealed partial class Application
{
    private DirectoryInfo? _throwawayFolder;

    /// <summary>
    /// Holds everything that is kept between two starts; it exists. An application that was given none keeps nothing:
    /// it gets a fresh folder that ends with it.
    /// </summary>
    public string DataFolder
    {
        get => field ??= (_throwawayFolder = Directory.CreateTempSubdirectory("harborside-")).FullName;
        init => field = Directory.CreateDirectory(value).FullName;
    }

    public Preferences Preferences => field ??= new Preferences(Path.Combine(DataFolder, "Preferences.json"));

    /// <summary>The place where the system expects a program to keep its user's data.</summary>
    /// <param name="program">Its name. What this system allows in no file name is replaced.</param>
    public static string GetUserFolder(string program) => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create),
        string.Join('_', program.Split(Path.GetInvalidFileNameChars())));

    private void ReleaseFiles() => _throwawayFolder?.Delete(recursive: true);
}
