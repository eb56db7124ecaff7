using Harborside.Game.Persistence;
using Harborside.Protocol;
using Harborside.Server;

namespace Harborside.Game.Backend;

/// <summary>
/// Which server answers for what. An address in the settings counts; where there is none, the server inside the game answers, if the
/// program has one. An empty address means that nobody does, and nobody waits for it.
/// </summary>
public sealed class ServerAddresses
{
    private readonly Application _application = Application.Current;
    private Lazy<GameHost>? _inside;
    private Task _starting = Task.CompletedTask;
    private string? _only;

    /// <summary>Those of the application that runs on this thread.</summary>
    public static ServerAddresses Current => Application.Current.GetSingleton<ServerAddresses>();

    /// <summary>Accounts, friends, leaderboards and cloud saves.</summary>
    public string Backend => Choose(Settings.BackendUrl);

    public string LiveOps => Choose(Settings.LiveOpsUrl);

    /// <summary>Asset packs.</summary>
    public string Content => Choose(Settings.ContentUrl);

    /// <summary>The player's settings of the older game API.</summary>
    public string GamesApi => Choose(Settings.GamesApiUrl);

    /// <summary>Whose clock can be trusted. That of this computer can't.</summary>
    public string Time => _only ?? Settings.GamesApiUrl;

    /// <summary>Where figures may go. The player's own computer has no use for them.</summary>
    public string Analytics => _only ?? Settings.AnalyticsUrl;

    /// <summary>Other games of the makers.</summary>
    public string Promotion => _only is { Length: > 0 } ? $"{_only}/promotion" : _only ?? Settings.CrossPromotionUrl;

    /// <summary>The server inside the game, also where the settings name another one; "" when there is none.</summary>
    public string EmbeddedServer => _inside?.Value.Address ?? "";

    /// <summary>Whether accounts are kept on this computer, where the player needs no name to be known.</summary>
    public bool HasOwnBackend => _inside != null && _only == null && Settings.BackendUrl == "";

    /// <summary>How players sign in there.</summary>
    public TavrinAuthenticationType SignIn => Settings.SignIn switch
    {
        "player" => TavrinAuthenticationType.GooglePlay,
        "password" => TavrinAuthenticationType.UsernamePassword,
        _ => HasOwnBackend ? TavrinAuthenticationType.GooglePlay : TavrinAuthenticationType.UsernamePassword,
    };

    private static HostsProjectProperties Settings => ProjectPropertiesManager.GetProperties<HostsProjectProperties>();

    /// <summary>Plays on one server for everything, whatever the settings say.</summary>
    public void UseOnly(string address) => _only = address;

    /// <summary>Gives the game a server of its own. It starts on another core when somebody first needs its address.</summary>
    public void UseEmbeddedServer() => _inside = new Lazy<GameHost>(StartEmbeddedServer);

    /// <summary>Ends the server inside the game; everything that it has confirmed is on the disk.</summary>
    public void StopEmbeddedServer()
    {
        if (_inside is not { IsValueCreated: true, Value: var host })
            return;
        _starting.Wait();
        Task.Run(async () => await host.DisposeAsync()).Wait();
        _inside = null;
    }

    private string Choose(string address) => _only ?? (address != "" ? address : EmbeddedServer);

    private GameHost StartEmbeddedServer()
    {
        var host = new GameHost(new ServerOptions
        {
            Address = new(System.Net.IPAddress.Loopback, 0),
            DataFolder = Path.Combine(_application.DataFolder, "Server"),
            IsEmbedded = true,
            Report = Log.Exception,
        });
        _starting = Task.Run(async () =>
        {
            try
            {
                await host.StartAsync();
            }
            catch (Exception exception)
            {
                // Whoever asks it gets no answer at once, instead of none at all.
                Log.Exception(exception);
                await host.DisposeAsync();
            }
        });
        return host;
    }
}
