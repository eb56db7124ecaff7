using System.Text;
using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.UsageAnalytics;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Core;

/// <summary>Starts the game without a window, enters the town, and returns to it after an absence.</summary>
public sealed class StartTests : IDisposable
{
    private readonly TestTime _time = new();

    public void Dispose() => _time.Dispose();

    [Fact]
    public void Progress_is_saved_when_the_game_ends_and_loaded_at_the_next_start()
    {
        _time.EnterTown();
        CurrentGame.Balance.EarnCurrencies(Currency.CashCurrency(1234), CurrenciesEarnedReason.Unknown);
        var cash = CurrentGame.Balance.GetValue(CurrencyType.Cash);
        _time.Restart(TimeSpan.FromMinutes(5));

        _time.EnterTown();
        Assert.Equal(cash, CurrentGame.Balance.GetValue(CurrencyType.Cash));
    }

    [Fact]
    public void Loading_screen_is_opaque_at_the_start_and_fades_in_and_out_over_the_title_screen()
    {
        _time.Launch();
        Assert.Equal("1 ▼", DescribeCover());
        _time.Application.Scenes.Find<WelcomeView>()!.Play.Click();
        Assert.Equal("0 ▲ ▼", DescribeCover());
    }

    [Fact]
    public void Play_can_be_clicked_several_times_while_the_loading_screen_still_fades_out()
    {
        _time.Launch();
        Polling.Until(() => _time.Application.Scenes.Find<WelcomeView>() != null, () => _time.Frames());
        using var log = new LogCapture();
        var play = _time.Application.Scenes.Find<WelcomeView>()!.Play;
        _time.Frames();
        Assert.True(Loader.IsLoading);
        play.Click();
        _time.Frames();
        play.Click();
        _time.AwaitScene("Game");
        Assert.DoesNotContain(log.Entries, entry => entry.Type is LogType.Error);
    }

    [Theory]
    [InlineData(Key.None, 3.6)]
    [InlineData(Key.Space, 0.1)]
    public void Play_button_appears_after_the_animation_of_the_title_or_with_any_key(Key pressed, double seconds)
    {
        _time.Launch();
        _time.AwaitScene("Welcome");
        var play = _time.Application.Scenes.Find<WelcomeView>()!.Play.Object;
        if (pressed != Key.None)
            _time.Application.Input.Add(new InputEvent(InputKind.KeyDown) { Key = pressed });
        _time.Frames(1);
        Assert.False(play.IsActiveInScene);
        _time.Pass(seconds);
        _time.Frames(2);
        Assert.True(play.IsActiveInScene);
    }

    [Fact]
    public void Title_screen_shows_the_friend_code_that_the_server_sends_after_the_first_start()
    {
        _time.Launch();
        _time.AwaitScene("Welcome");
        ((IModelSceneRequest)Loader.LastSceneRequest!).Model!.Device.User.FriendCode = "GULL7";
        Assert.Contains(_time.Application.Scenes.Find<WelcomeView>()!.Object.GetInChildren<QVBText>(), text => text.Text.Contains("GULL7"));
    }

    [Fact]
    public void Result_of_the_first_contact_with_the_servers_is_reported_only_at_the_first_start()
    {
        using var events = new AnalyticsCapture();
        ServerAddresses.Current.UseEmbeddedServer();
        _time.EnterTown();
        Assert.Equal(["session_1_server_sync did_firebase_sync=true did_statserver_sync=true"], TakeReports());
        _time.Restart(TimeSpan.FromMinutes(5));
        _time.EnterTown();
        Assert.Empty(TakeReports());

        IEnumerable<string> TakeReports() => events.Take().Where(report => report.StartsWith("session_1_server_sync", StringComparison.Ordinal));
    }

    [Fact]
    public void Each_server_is_asked_before_the_start_even_if_another_one_fails()
    {
        const string Changes = """{"property_featureFlags_welcomeSceneEnabled":"false"}""";

        // Without "Connection: close", the game may send the next request over a connection that the server is closing.
        using var server = new LoopbackServer((request, stream) => stream.WriteAsync(Encoding.UTF8.GetBytes(request.Contains("remoteconfig")
            ? $"HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Length: {Changes.Length}\r\n\r\n{Changes}"
            : "HTTP/1.1 503 Service Unavailable\r\nConnection: close\r\nContent-Length: 0\r\n\r\n")).AsTask());
        ServerAddresses.Current.UseOnly(server.Address.TrimEnd('/'));
        _time.Launch();
        _time.AwaitScene("Game");
    }

    [Fact]
    public void Start_does_not_wait_for_servers_that_cannot_be_reached()
    {
        ServerAddresses.Current.UseOnly("http://127.0.0.1:1");
        _time.Launch();
        var start = _time.Application.Clock.RealTime;
        _time.AwaitScene("Welcome");
        Assert.InRange(_time.Application.Clock.RealTime - start, 0, 5);
    }

    [Fact]
    public void Player_is_asked_once_for_the_terms_and_analytics_and_again_only_for_changed_terms()
    {
        Assert.Null(new TessaroConsentManager("").Question);
        ServerAddresses.Current.UseOnly("http://127.0.0.1:9");
        var consent = new TessaroConsentManager("https://harbor.example/terms");
        var screen = _time.Application.Scenes.Persistent.Add(new SceneObject("Screen", new UIRect()));
        var question = _time.Application.StartRoutine(consent.RequestConsentRoutine(screen));

        // Reading the terms doesn't mean to accept them.
        foreach (var (name, isAccepted) in ((string, bool)[])[("terms_of_use", false), ("terms_of_use", true), ("figures_consent", true)])
        {
            _time.Frames(60);
            var popup = _time.Application.Scenes.Find<GenericPopupWelcome>()!.GenericPopupBody;
            Assert.Equal(name, popup.AnalyticsScreenName);
            (isAccepted ? popup.LeftButton : popup.RightButton).Button.Click();
        }
        _time.Frames(2);
        Assert.False(question.IsRunning);
        _time.Restart(TimeSpan.FromMinutes(5));
        ServerAddresses.Current.UseOnly("http://127.0.0.1:9");
        Assert.True(LichenAnalytics.HasConsent);
        Assert.Null(consent.Question);
        Assert.NotNull(new TessaroConsentManager("https://harbor.example/new-terms").Question);
    }

    [Fact]
    public void Restarted_session_keeps_the_model_and_opens_the_same_island()
    {
        _time.EnterTown();
        var model = ((IModelSceneRequest)Loader.LastSceneRequest!).Model!;
        model.Game!.IslandsManager.OpenIsland(IslandId.IslandA);
        var previous = model.Game;
        Application.Current.Scenes.Find<SessionRestarter>()!.RequestSessionRestart();
        _time.AwaitScene("Game");

        Assert.Same(model, ((IModelSceneRequest)Loader.LastSceneRequest!).Model);
        Assert.NotSame(previous, model.Game);
        Assert.Equal(IslandId.IslandA, ((Island)model.Game!.IslandsManager.CurrentIsland!).IslandId);
    }

    [Fact]
    public void Welcome_scene_opens_even_if_the_save_cannot_be_loaded()
    {
        var storage = Path.Combine(Application.Current.DataFolder, "Storage");
        Directory.CreateDirectory(storage);
        using (new FileStream(Path.Combine(storage, "Data1"), FileMode.Create, FileAccess.ReadWrite, FileShare.None))
        {
            GameScenes.Start(Application.Current);
            _time.AwaitScene("Welcome");
        }
        Assert.Null(((IModelSceneRequest)Loader.LastSceneRequest!).Model);
    }

    // Returns the opacity of the loading screen when it appears, followed by an arrow for each time that it begins to rise or fall.
    private string DescribeCover()
    {
        var description = "";
        var last = -1f;
        var direction = 0;
        Polling.Until(() => !Loader.IsLoading, () =>
        {
            _time.Frames();
            if (_time.Application.Scenes.Find<Loader>() is not { } loader)
                return;
            var alpha = loader.Object.GetInChildren<CanvasGroup>().Max(group => group.Alpha);
            if (last < 0)
                description = $"{alpha}";
            else if (alpha != last && Math.Sign(alpha - last) is var next && next != direction)
                (description, direction) = (description + (next > 0 ? " ▲" : " ▼"), next);
            last = alpha;
        });
        return description;
    }

    private static Game CurrentGame => ((IModelSceneRequest)Loader.LastSceneRequest!).Model!.Game!;
}
