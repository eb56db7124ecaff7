using Harborside.Game.Analytics;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.Core;

/// <summary>The whole way of a player without a window: start, welcome, town, away and back.</summary>
public sealed class StartTests : IDisposable
{
    private readonly TestTime _time = new();

    public void Dispose() => _time.Dispose();

    [Fact]
    public void The_game_starts_plays_on_after_its_end_and_saves_on_every_way_out()
    {
        _time.EnterTown();
        CurrentGame.Balance.EarnCurrencies(Currency.CashCurrency(1234), CurrenciesEarnedReason.Unknown);
        var cash = CurrentGame.Balance.GetValue(CurrencyType.Cash);
        _time.Restart(TimeSpan.FromMinutes(5));

        _time.EnterTown();
        Assert.Equal(cash, CurrentGame.Balance.GetValue(CurrencyType.Cash));
    }

    [Fact]
    public void What_covers_a_change_of_scenes_is_there_at_the_start_and_comes_and_goes_once_over_the_title()
    {
        GameScenes.Start(_time.Application);
        Assert.Equal("1 ▼", DescribeCover());
        _time.Application.Scenes.Find<WelcomeView>()!.Play.Click();
        Assert.Equal("0 ▲ ▼", DescribeCover());
    }

    [Theory]
    [InlineData(Key.None, 3.6)]
    [InlineData(Key.Space, 0.1)]
    public void The_way_in_comes_after_the_entrance_of_the_title_or_with_any_key(Key pressed, double seconds)
    {
        GameScenes.Start(_time.Application);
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
    public void The_title_speaks_another_language_before_the_game_has_begun()
    {
        GameScenes.Start(_time.Application);
        _time.AwaitScene("Welcome");
        var popups = _time.Application.Scenes.Find<WelcomeScenePopupManagerView>()!;
        _time.Application.Scenes.Find<WelcomeView>()!.Language.Click();
        popups.LanguageSelectPopup.Object.GetInChildren<QVBButton>().Single(button => button.Texts.Any(text => text.Text == "Deutsch")).Click();
        popups.GenericPopup.GenericPopupBody.LeftButton.Object.Get<QVBButton>()!.Click();
        _time.AwaitScene("Welcome");
        Assert.Equal("Spielen", _time.Application.Scenes.Find<WelcomeView>()!.Play.Texts[0].Text);

        _time.Restart(TimeSpan.FromMinutes(5));
        _time.EnterTown();
        Assert.Equal("Deutsch", Localization.CurrentCulture.NativeName.Translate());
    }

    [Fact]
    public void Only_the_first_start_reports_whether_the_servers_answered()
    {
        var (thread, reports) = (Environment.CurrentManagedThreadId, 0);
        AnalyticsEvents.EventLogged += Count;
        try
        {
            _time.EnterTown();
            Assert.Equal(1, reports);
            _time.Restart(TimeSpan.FromMinutes(5));
            _time.EnterTown();
            Assert.Equal(1, reports);
        }
        finally
        {
            AnalyticsEvents.EventLogged -= Count;
        }

        void Count(string name, IReadOnlyList<(string Key, object? Value)> parameters) =>
            reports += name == "session_1_server_sync" && Environment.CurrentManagedThreadId == thread ? 1 : 0;
    }

    [Fact]
    public void Terms_are_accepted_once_and_again_when_they_are_others()
    {
        Assert.True(new TermsOfUse("").IsAccepted);
        var (terms, hasAccepted) = (new TermsOfUse("https://harbor.example/terms"), false);
        Assert.False(terms.IsAccepted);
        terms.CreateQuestion(() => hasAccepted = true).LeftButton!.Action!();
        Assert.True(hasAccepted);
        _time.Restart(TimeSpan.FromMinutes(5));
        Assert.True(terms.IsAccepted);
        Assert.False(new TermsOfUse("https://harbor.example/new-terms").IsAccepted);
    }

    [Fact]
    public void A_session_that_restarts_keeps_the_model_and_opens_the_same_island()
    {
        _time.EnterTown();
        var model = ((IModelSceneRequest)Loader.LastSceneRequest!).Model!;
        model.Game!.IslandsManager.OpenIsland(IslandId.IslandA);
        var former = model.Game;
        Application.Current.Scenes.Find<SessionRestarter>()!.RequestSessionRestart();
        _time.AwaitScene("Game");

        Assert.Same(model, ((IModelSceneRequest)Loader.LastSceneRequest!).Model);
        Assert.NotSame(former, model.Game);
        Assert.Equal(IslandId.IslandA, ((Island)model.Game!.IslandsManager.CurrentIsland!).IslandId);
    }

    [Fact]
    public void Nobody_speaks_to_who_comes_back_before_his_new_session_has_begun()
    {
        _time.EnterTown();
        var game = ((IModelSceneRequest)Loader.LastSceneRequest!).Model!.Game!;
        TestTutorials.SkipBeginning(game);
        game.PopupManager.CloseAllPopups(instant: true);
        _time.Pass(3600);
        _time.Frames(2);
        game.PopupManager.CloseAllPopups(instant: true);
        _time.Pass(3600);
        var isHeard = false;
        game.Get<InterruptionQueue>().Await(() => isHeard = true);

        // He has just closed a window, and is about to hear it.
        game.PopupManager.RequestSinglePopup(new GenericPopupRequest("asked"));
        _time.Frames(2);
        _time.Application.Input.Add(new InputEvent(InputKind.PointerDown));
        _time.Application.Input.Add(new InputEvent(InputKind.PointerUp));
        _time.Frames(2);
        game.PopupManager.CloseAllPopups(instant: true);
        game.PopupManager.PopupOpenedEvent += _ => isHeard = true;
        _time.Frames(3);
        Assert.False(isHeard);
        _time.Away(TimeSpan.FromHours(1));
        _time.AwaitScene("Game");
        Assert.NotSame(game, ((IModelSceneRequest)Loader.LastSceneRequest!).Model!.Game);
        Assert.False(isHeard);
    }

    [Fact]
    public void A_start_that_fails_still_leads_to_the_welcome_scene()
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

    // How opaque it is when it can first be seen, and in which directions that changes until it is gone.
    private string DescribeCover()
    {
        var (description, last, way) = ("", -1f, 0);
        Polling.Until(() => !Loader.IsLoading, () =>
        {
            _time.Frames();
            if (_time.Application.Scenes.Find<Loader>()?.Object.Get<CanvasGroup>()?.Alpha is not { } alpha)
                return;
            if (last < 0)
                description = $"{alpha}";
            else if (alpha != last && Math.Sign(alpha - last) is var next && next != way)
                (description, way) = (description + (next > 0 ? " ▲" : " ▼"), next);
            last = alpha;
        });
        return description;
    }

    private static Harborside.Game.Core.Game CurrentGame => ((IModelSceneRequest)Loader.LastSceneRequest!).Model!.Game!;
}
