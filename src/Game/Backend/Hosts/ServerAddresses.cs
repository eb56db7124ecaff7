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
    private readonly ChosenServer _chosen = ChosenServer.Current;
    private EmbeddedServer? _embeddedServer;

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

    /// <summary>The server for reports of errors. The embedded server isn't used for that, because nobody would read them.</summary>
    public string Reports => _chosen.Address ?? Settings.GamesApiUrl;

    /// <summary>The server for analytics. The embedded server isn't used for that.</summary>
    public string Analytics => _chosen.Address ?? Settings.AnalyticsUrl;

    /// <summary>Advertisements for other games.</summary>
    public string Promotion => _chosen.Address is { Length: > 0 } ? $"{_chosen.Address}/promotion" : _chosen.Address ?? Settings.CrossPromotionUrl;

    /// <summary>Whether the embedded server stores the account. Then the player needs no name and password.</summary>
    public bool HasOwnBackend => _embeddedServer != null && _chosen.Address == null && Settings.BackendUrl == "";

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
    /// Finds the folder with the player's town, whichever server they use. Older versions had a folder for each server, with its address in the name: there
    /// the game continues that town.
    /// </summary>
    /// <param name="parent">The folder in which the system expects data folders.</param>
    /// <param name="server">The server that the player has named, if any.</param>
    public static string FindDataFolder(string parent, Uri? server)
    {
        var folder = Path.Combine(parent, Program);

        // The parent may be on a drive that isn't connected. The player is told later, when the folder can't be created.
        var older = Directory.Exists(parent) ? Directory.GetDirectories(parent, $"{Program}-*") : [];
        return new[] { folder + GetSuffix(server), folder }
            .Concat(older.OrderByDescending(static old => Directory.GetLastWriteTimeUtc(GetTown(old))))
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
        _chosen.NameSuffix = suffix == owner ? "" : suffix == "" ? "-own" : suffix;
    }

    /// <summary>Uses one server for all services, regardless of the settings.</summary>
    public void UseOnly(string address) => _chosen.Address = address;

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

    private string Choose(string address) => _chosen.Address ?? (address != "" ? address : _embeddedServer?.Address ?? "");
}
