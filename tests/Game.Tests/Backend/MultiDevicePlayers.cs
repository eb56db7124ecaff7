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

    public MultiDevicePlayers()
    {
        _time = new TestTime();
        _server = new TestServer(_time);
    }

    private MultiDevicePlayers(MultiDevicePlayers others) =>
        (_time, _server, _sharesServer) = (new TestTime(others._time.Device.UtcNow), others._server, true);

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

    /// <inheritdoc cref="TestTime.CopyFiles"/>
    public void CopyFiles(string from, string to) => _time.CopyFiles(from, to);

    /// <summary>Ends the game without saving or sending anything. Start it again with <see cref="StartOn"/>.</summary>
    public void Kill()
    {
        ServerAddresses.Current.UseOnly("http://127.0.0.1:9");
        _time.Crash();
    }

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
        GameScenes.Start(_time.Application);
        LeaveTitleScreen();
    }

    /// <summary>Waits for the title screen, and presses the button to play.</summary>
    public void LeaveTitleScreen()
    {
        PlayUntil(() => !Loader.IsLoading && _time.Application.Scenes.Active?.Name == "Welcome");
        _time.Application.Scenes.Find<WelcomeView>()!.Play.Click();
        PlayUntil(() => !Loader.IsLoading && _time.Application.Scenes.Active?.Name == "Game");
    }

    /// <inheritdoc cref="TestTime.Minimise"/>
    public void Minimise(TimeSpan time) => _time.Minimise(time);

    /// <summary>Simulates input. The game counts changes of the save as the player's progress only after some input.</summary>
    public void SimulateInput()
    {
        _time.Application.Input.Add(new InputEvent(InputKind.KeyDown));
        _time.Pass(0.02);
    }

    public void SignUp(string name)
    {
        var isReady = false;
        Server.AuthenticationController.RegisterUsernamePassword(
            name, TavrinUtils.ToHashedString("oatmeal"), () => isReady = true, error => Assert.Fail(error.ErrorMessage));
        PlayUntil(() => isReady);
        Server.AuthenticationController.SetSocialAuthenticationAllowed(true);

        // The player may begin a new town.
        PlayUntil(() => Server.CloudStorage is { HasRead: true, LastResolutionResult: not ConflictResolver.ConflictSolution.PickCloud } && !Loader.IsLoading);
    }

    public void SignIn(string name)
    {
        var isReady = false;
        Server.AuthenticationController.AuthenticateUserName(
            name, TavrinUtils.ToHashedString("oatmeal"), _ => isReady = true, error => Assert.Fail(error.ErrorMessage));
        PlayUntil(() => isReady);
        Server.AuthenticationController.SetSocialAuthenticationAllowed(true);
        PlayUntil(() => Server.CloudStorage.HasRead);
    }

    /// <summary>Minimises the game for some time. Meanwhile, the player signs in and plays on a new computer.</summary>
    public void PlayElsewhere(string name, TimeSpan time, Action<MultiDevicePlayers> play) => _time.Minimise(time, () =>
    {
        // The second game needs another thread, because each thread has one Application.Current.
        Task.Factory.StartNew(Play, TaskCreationOptions.LongRunning).Wait();

        void Play()
        {
            using var elsewhere = new MultiDevicePlayers(this);
            elsewhere.StartOn("elsewhere", TimeSpan.Zero);
            elsewhere.SignIn(name);
            elsewhere.PlayUntil(() => !Loader.IsLoading && Server.CloudStorage.LastResolutionResult == default);
            play(elsewhere);
        }
    });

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
