using System.Text.RegularExpressions;
using Harborside.Game.Persistence;
using Harborside.Protocol;

namespace Harborside.Game.Backend;

/// <summary>
/// The addresses of all servers. If the settings contain no address for a service, the embedded server handles it, if there is one. An empty address
/// means that there is no server for this service, so no requests are sent.
/// </summary>
public sealed partial class ServerAddresses
{
    private const string Program = "Harborside";

    private readonly Application _application = Application.Current;
    private EmbeddedServer? _embeddedServer;
    private string? _onlyAddress;

    [GeneratedRegex($@"^{Program}(-.+-\d+)$")]
    private static partial Regex ServerFolder { get; }

    /// <summary>The addresses for the application that runs on this thread.</summary>
    public static ServerAddresses Current => Application.Current.GetSingleton<ServerAddresses>();

    /// <summary>Accounts, friends, leaderboards and cloud saves.</summary>
    public string Backend => Choose(Settings.BackendUrl);

    public string LiveOps => Choose(Settings.LiveOpsUrl);

    /// <summary>Asset packs.</summary>
    public string Content => Choose(Settings.ContentUrl);

    /// <summary>The player's settings of the older game API.</summary>
    public string GamesApi => Choose(Settings.GamesApiUrl);

    /// <summary>The server whose clock is trusted. The player can change that of this device.</summary>
    public string Time => _onlyAddress ?? Settings.GamesApiUrl;

    /// <summary>The server for reports of errors. The embedded server isn't used for that, because nobody would read them.</summary>
    public string Reports => _onlyAddress ?? Settings.GamesApiUrl;

    /// <summary>The server for analytics. The embedded server isn't used for that.</summary>
    public string Analytics => _onlyAddress ?? Settings.AnalyticsUrl;

    /// <summary>Advertisements for other games.</summary>
    public string Promotion => _onlyAddress is { Length: > 0 } ? $"{_onlyAddress}/promotion" : _onlyAddress ?? Settings.CrossPromotionUrl;

    /// <summary>The address of the embedded server, even if the settings name another one; empty if there is none.</summary>
    public string EmbeddedServer => _embeddedServer?.Address ?? "";

    /// <summary>Whether the embedded server stores the account. Then the player needs no name and password.</summary>
    public bool HasOwnBackend => _embeddedServer != null && _onlyAddress == null && Settings.BackendUrl == "";

    /// <summary>Whether the embedded server has all that the game requests before it starts.</summary>
    public bool HasOnlyEmbeddedServer =>
        HasOwnBackend && Settings.GamesApiUrl == "" && ProjectPropertiesManager.GetProperties<MABProjectProperties>().ServerUrl == "";

    /// <summary>How players sign in to the backend.</summary>
    public TavrinAuthenticationType SignIn => Settings.SignIn switch
    {
        "player" => TavrinAuthenticationType.GooglePlay,
        "password" => TavrinAuthenticationType.UsernamePassword,
        _ => HasOwnBackend ? TavrinAuthenticationType.GooglePlay : TavrinAuthenticationType.UsernamePassword,
    };

    private static HostsProjectProperties Settings => ProjectPropertiesManager.GetProperties<HostsProjectProperties>();

    /// <summary>
    /// Whether the game may send passwords and saves to this address: it needs HTTPS, unless the server is in the player's own network.
    /// </summary>
    public static bool IsSafe(Uri address) => address.Scheme == Uri.UriSchemeHttps || OwnNetwork.Contains(address);

    /// <summary>
    /// The suffix of files and keys that belong to the current server, such as the login, which no other server may receive. The town has none, because it
    /// belongs to no server.
    /// </summary>
    public string NameSuffix { get; private set; } = "";

    /// <summary>The folder for what belongs to the current server.</summary>
    public string DataFolder => NameSuffix == "" ? _application.DataFolder : Path.Combine(_application.DataFolder, $"Server{NameSuffix}");

    /// <summary>
    /// Finds the folder with the player's town, whichever server they use. Older versions had a folder for each server, with its address in the name: there
    /// the game continues that town.
    /// </summary>
    /// <param name="parent">The folder in which the system expects data folders.</param>
    /// <param name="server">The server that the player has named, if any.</param>
    public static string FindDataFolder(string parent, Uri? server)
    {
        var folder = Path.Combine(parent, Program);
        return new[] { folder + GetSuffix(server), folder }
            .Concat(Directory.EnumerateDirectories(parent, $"{Program}-*").OrderByDescending(static old => Directory.GetLastWriteTimeUtc(GetTown(old))))
            .FirstOrDefault(static folder => Directory.Exists(GetTown(folder)), folder);

        static string GetTown(string folder) => Path.Combine(folder, "Storage");
    }

    /// <summary>Uses the server that the player has named for all services. Without one, uses those in the settings and the embedded server.</summary>
    public void Use(Uri? server)
    {
        if (server == null)
            UseEmbeddedServer();
        else
            UseOnly(server.GetLeftPart(UriPartial.Authority));

        // A folder of an older version already contains the data of the server in its name. Players can have given others a similar name, such as
        // "Harborside-copy".
        var owner = ServerFolder.Match(Path.GetFileName(_application.DataFolder)).Groups[1].Value;
        var suffix = GetSuffix(server);
        NameSuffix = suffix == owner ? "" : suffix == "" ? "-own" : suffix;
    }

    /// <summary>Uses one server for all services, regardless of the settings.</summary>
    public void UseOnly(string address) => _onlyAddress = address;

    /// <summary>Gives the game an embedded server. It starts on a worker thread when its address is first requested.</summary>
    public void UseEmbeddedServer() => _embeddedServer = new EmbeddedServer(Path.Combine(_application.DataFolder, "Server"));

    /// <summary>Stops the embedded server, and waits until it has ended.</summary>
    public void StopEmbeddedServer()
    {
        _embeddedServer?.Stop();
        _embeddedServer = null;
    }

    private static string GetSuffix(Uri? server) =>
        server == null ? "" : string.Join('_', $"-{server.Host}-{server.Port}".Split(Path.GetInvalidFileNameChars()));

    private string Choose(string address) => _onlyAddress ?? (address != "" ? address : EmbeddedServer);
}
