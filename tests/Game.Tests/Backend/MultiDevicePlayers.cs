using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Server;

namespace Harborside.Game.Tests.Backend;

/// <summary>Players with the whole game on each of their computers, and a real server between them. One of them plays at a time.</summary>
public sealed class MultiDevicePlayers : IDisposable
{
    private static readonly TimeSpan Night = TimeSpan.FromHours(9);

    private readonly TestTime _time;
    private readonly TestServer _server;
    private readonly bool _isServerLent;

    public MultiDevicePlayers()
    {
        _time = new TestTime();
        _server = new TestServer(_time);
    }

    private MultiDevicePlayers(MultiDevicePlayers others) =>
        (_time, _server, _isServerLent) = (new TestTime(others._time.Device.UtcNow), others._server, true);

    public GameHost Host => _server.Host;

    public static Model Model => ((IModelSceneRequest)Loader.LastSceneRequest!).Model!;

    private static TavrinServer Server => Model.Forever.GameServer.TavrinServer;

    public void Dispose()
    {
        _time.Dispose();
        if (!_isServerLent)
            _server.Dispose();
    }

    /// <summary>The server dies, for good.</summary>
    public void LoseServer() => _server.Stop();

    /// <inheritdoc cref="TestTime.CopyFiles"/>
    public void CopyFiles(string from, string to) => _time.CopyFiles(from, to);

    public void Restart(TimeSpan later) => _time.Restart(later);

    /// <summary>Quits where somebody plays, and starts the game on another computer, or again on the same.</summary>
    /// <param name="server">Another one than <see cref="Host"/>.</param>
    public void StartOn(string computer, TimeSpan? later = null, string? server = null)
    {
        _time.MoveTo(computer, later ?? Night);
        ServerAddresses.Current.UseOnly(server ?? Host.Address);
        GameScenes.Start(_time.Application);
        PlayUntil(() => !Loader.IsLoading && _time.Application.Scenes.Active?.Name == "Welcome");
        _time.Application.Scenes.Find<WelcomeView>()!.Play.Click();
        PlayUntil(() => !Loader.IsLoading && _time.Application.Scenes.Active?.Name == "Game");
    }

    /// <inheritdoc cref="TestTime.Away"/>
    public void Minimise(TimeSpan time) => _time.Away(time);

    /// <summary>The player does something. What changes without that is nothing that he did.</summary>
    public void Touch()
    {
        _time.Application.Input.Add(new InputEvent(InputKind.KeyDown));
        _time.Pass(0.02);
    }

    public void SignUp(string name)
    {
        var isReady = false;
        Server.AuthenticationController.RegisterUsernamePassword(name, TavrinUtils.ToHashedString("oatmeal"), () => isReady = true, error => Assert.Fail(error.ErrorMessage));
        PlayUntil(() => isReady);
        Server.AuthenticationController.SetSocialAuthenticationAllowed(true);
        PlayUntil(() => Server.CloudStorage.HasRead);
    }

    public void SignIn(string name)
    {
        var isReady = false;
        Server.AuthenticationController.AuthenticateUserName(name, TavrinUtils.ToHashedString("oatmeal"), _ => isReady = true, error => Assert.Fail(error.ErrorMessage));
        PlayUntil(() => isReady);
        Server.AuthenticationController.SetSocialAuthenticationAllowed(true);
        PlayUntil(() => Server.CloudStorage.HasRead);
    }

    /// <summary>The game here is minimised for a while. Meanwhile its player signs in on a computer that is new to him.</summary>
    public void PlayElsewhere(string name, TimeSpan time, Action<MultiDevicePlayers> play) => _time.Away(time, () =>
    {
        // Each thread has one running program.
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

    /// <summary>Lets time pass at once.</summary>
    public void Pass(double seconds) => _time.Pass(seconds);

    public IEnumerable<T> FindAll<T>()
        where T : Component =>
        _time.Application.Scenes.FindAll<T>();

    public void PlayUntil(Func<bool> condition) => Polling.Until(condition, () => _time.Pass(0.25));
}
