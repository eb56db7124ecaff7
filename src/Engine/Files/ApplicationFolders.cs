namespace Harborside.Engine;

/// <summary>The folders in which the application keeps its files.</summary>
public sealed partial class Application
{
    private DirectoryInfo? _temporaryFolder;

    /// <summary>
    /// The folder for everything that is kept between two starts. It always exists. If none is given, it is a temporary folder that is
    /// deleted with the application.
    /// </summary>
    public string DataFolder
    {
        get => field ??= (_temporaryFolder = Directory.CreateTempSubdirectory("harborside-")).FullName;
        init => field = Directory.CreateDirectory(value).FullName;
    }

    public Preferences Preferences => field ??= new Preferences(Path.Combine(DataFolder, "Preferences.json"));

    /// <summary>The folder in which the system expects the data folders of this user's programs.</summary>
    public static string UserFolder =>
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);

    private void ReleaseFiles() => _temporaryFolder?.Delete(recursive: true);
}
