namespace Harborside.Game.Persistence;

/// <summary>The server that the player has named, if any, and the folder for what belongs to the current server.</summary>
public sealed class ChosenServer
{
    private readonly Application _application = Application.Current;

    /// <summary>That of the application that runs on this thread.</summary>
    public static ChosenServer Current => Application.Current.GetSingleton<ChosenServer>();

    /// <summary>Replaces the addresses of all servers in the settings. Null if the player has named none.</summary>
    public string? Address { get; internal set; }

    /// <summary>
    /// The suffix of files and keys that belong to the current server, such as the login, which no other server may receive. The town has none,
    /// because it belongs to no server.
    /// </summary>
    public string NameSuffix { get; internal set; } = "";

    /// <summary>The folder for what belongs to the current server.</summary>
    public string DataFolder => NameSuffix == "" ? _application.DataFolder : Path.Combine(_application.DataFolder, $"Server{NameSuffix}");

    /// <summary>The server whose clock is trusted. The player can change that of this device.</summary>
    public string Time => Address ?? ProjectPropertiesManager.GetProperties<HostsProjectProperties>().GamesApiUrl;
}
