using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Server;

namespace Harborside.Game.Tests.Backend;

/// <summary>Runs the complete game on one of several simulated computers at a time, connected to a real server.</summary>
public sealed class MultiDevicePlayers : IDisposable
{
    private static readonly TimeSpan Night = TimeSpan.FromHours(9);

    private readonly TestTime _time;
    private readonly TestServer _server;
    private readonly bool _sharesServer;

    /// <param name="hasNeighbours">Whether the server is like the one inside the game, where neighbours live.</param>
    public MultiDevicePlayers(bool hasNeighbours = false)
    {
        _time = new TestTime();
        _server = new TestServer(_time, options: new() { HasRateLimits = false, IsEmbedded = hasNeighbours });
    }

    /// <summary>
    /// Simulates further computers that are on at the same time as the others. They need a thread of their own, because each thread has one
    /// <see cref="Application.Current"/>.
    /// </summary>
    public MultiDevicePlayers(MultiDevicePlayers others)
    {
        _time = new TestTime(others._time.Device);
        _server = others._server;
        _sharesServer = true;
    }

    public GameHost Host => _server.Host;

    public static Model Model => ((IModelSceneRequest)Loader.LastSceneRequest!).Model!;

    private static TavrinServer Server => Model.Forever.GameServer.TavrinServer;

    public void Dispose()
    {
        _time.Dispose();
        if (!_sharesServer)
            _server.Dispose();
    }

    /// <summary>Stops the server for the rest of the test.</summary>
    public void StopServer() => _server.Stop();

    /// <summary>Ends the game without saving or sending anything. Start it again with <see cref="StartOn"/>.</summary>
    public void Kill()
    {
        ServerAddresses.Current.UseOnly("http://127.0.0.1:9");
        _time.Crash();
    }

    /// <summary>Changes the clock of the computer, as if it had been wrong.</summary>
    public void MoveClock(TimeSpan time) => _time.Device.UtcNow += time;

    public void Restart(TimeSpan later) => _time.Restart(later);

    /// <summary>Quits the game and starts it again, on another computer or on the same one.</summary>
    /// <param name="server">The address of the server, if it isn't <see cref="Host"/>; empty for the server that the game contains.</param>
    public void StartOn(string computer, TimeSpan? later = null, string? server = null)
    {
        _time.MoveTo(computer, later ?? Night);
        if (server == "")
            ServerAddresses.Current.UseEmbeddedServer();
        else
            ServerAddresses.Current.UseOnly(server ?? Host.Address);
        _time.Launch();
        LeaveTitleScreen();
    }

    /// <summary>Quits the game and starts it again on the same computer, as "./play --server ADDRESS" does, or "./play" if there is no address.</summary>
    public void StartWith(string? server)
    {
        _time.Restart(Night);
        ServerAddresses.Current.Use(server == null ? null : new Uri(server));
        _time.Launch();
        LeaveTitleScreen();
    }

    /// <summary>Waits for the title screen, and presses the button to play.</summary>
    public void LeaveTitleScreen()
    {
        PlayUntil(() => !Loader.IsLoading && _time.Application.Scenes.Active?.Name == "Welcome");
        _time.Application.Scenes.Find<WelcomeView>()!.Play.Click();
        PlayUntil(() => !Loader.IsLoading && _time.Application.Scenes.Active?.Name == "Game");
    }

    /// <summary>Simulates input. Saves that the player has caused count as newer than the last one.</summary>
    public void SimulateInput()
    {
        _time.Application.Input.Add(new InputEvent(InputKind.KeyDown));
        _time.Pass(0.02);
    }

    public void SignUp(string name)
    {
        var isReady = false;
        Server.AuthenticationController.RegisterUsernamePassword(
            name, SecurityUtils.ToHashedString("oatmeal"), () => isReady = true, error => Assert.Fail(error.ErrorMessage));
        PlayUntil(() => isReady);
        Server.AuthenticationController.SetSocialAuthenticationAllowed(true);
        PlayUntil(() => Server.CloudStorage.Step > CloudSaveStep.Reading);
    }

    public void SignIn(string name)
    {
        var isReady = false;
        Server.AuthenticationController.AuthenticateUserName(
            name, SecurityUtils.ToHashedString("oatmeal"), _ => isReady = true, error => Assert.Fail(error.ErrorMessage));
        PlayUntil(() => isReady);
        Server.AuthenticationController.SetSocialAuthenticationAllowed(true);
        PlayUntil(() => Server.CloudStorage.Step > CloudSaveStep.Reading);
    }

    public T Find<T>()
        where T : Component =>
        _time.Application.Scenes.Find<T>()!;

    /// <summary>Advances the time in a single frame.</summary>
    public void Pass(double seconds) => _time.Pass(seconds);

    public IEnumerable<T> FindAll<T>()
        where T : Component =>
        _time.Application.Scenes.FindAll<T>();

    public void PlayUntil(Func<bool> condition) => Polling.Until(condition, () => _time.Pass(0.25));
}
