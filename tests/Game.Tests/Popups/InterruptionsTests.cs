using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Social;
using Harborside.Game.Tests.Tutorial;
using GameSession = Harborside.Game.Core.Game;

namespace Harborside.Game.Tests.Popups;

public sealed class InterruptionsTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly Model _model = new();

    public void Dispose()
    {
        _model.Release();
        _time.Dispose();
    }

    [Fact]
    public void One_comes_after_the_other_with_a_rest_in_between_when_something_was_closed()
    {
        _model.StartGame();
        var game = _model.Game!;
        TestTutorials.SkipBeginning(game);
        game.PopupManager.CloseAllPopups();
        Pass(3600);
        game.PopupManager.CloseAllPopups();
        var rest = (int)game.Properties.Get<InterruptionsProperties>().Rest.TotalSeconds;
        Pass(rest);
        var turns = game.Get<Interruptions>();
        List<string> heard = [];
        turns.Await(() => Say("first"));
        turns.Await(() => false);
        turns.Await(() => Say("second"));
        Pass(1);
        Assert.Empty(heard);
        OpenAndClose(new GenericPopupRequest("asked"));
        Assert.Equal(["first"], heard);

        // The rest begins when the window is closed, not when it opened.
        Pass(rest * 2);
        game.PopupManager.CloseAllPopups();
        Pass(rest - 5);
        Assert.Equal(["first"], heard);

        game.PopupManager.RequestSinglePopup(new GenericPopupRequest("asked"));
        Pass(60);
        Assert.Equal(["first"], heard);
        game.PopupManager.CloseAllPopups();
        Pass(1);
        Assert.Equal(["first", "second"], heard);

        // The present of the day needs no turn, and takes one.
        game.PopupManager.CloseAllPopups();
        Pass(rest + 1);
        game.PopupManager.RequestSinglePopup(new DailyProgressPopupRequest());
        Pass(1);
        game.PopupManager.CloseAllPopups();
        turns.Await(() => Say("third"));
        Pass(rest - 5);
        OpenAndClose(new GenericPopupRequest("asked"));
        Assert.Equal(["first", "second"], heard);
        Pass(10);

        // Who has just had a feast wants to play.
        OpenAndClose(new LevelUpPopupRequest(game.XPLevel, game.XPLevel.GetLevelProperties(2)!));
        Assert.Equal(["first", "second"], heard);
        OpenAndClose(new GenericPopupRequest("asked"));
        Assert.Equal(["first", "second", "third"], heard);

        // A feast that goes on with a present takes a turn.
        game.PopupManager.CloseAllPopups();
        Pass(rest + 1);
        turns.Await(() => Say("after the feast"));
        game.PopupManager.RequestSinglePopup(new LevelUpPopupRequest(game.XPLevel, game.XPLevel.GetLevelProperties(10)!));
        game.PopupManager.RequestInActiveSequence(new GenericPopupRequest("present"));
        Pass(1);
        game.PopupManager.CloseAllPopups();
        Pass(rest - 5);
        OpenAndClose(new GenericPopupRequest("asked"));
        Assert.Equal("third", heard[^1]);
        Pass(10);
        OpenAndClose(new GenericPopupRequest("asked"));
        Assert.Equal("after the feast", heard[^1]);
        heard.RemoveAt(heard.Count - 1);

        // Whoever never opens anything hears it after another rest.
        game.PopupManager.CloseAllPopups();
        turns.Await(() => Say("fourth"));
        Pass((2 * rest) - 5);
        Assert.Equal(["first", "second", "third"], heard);
        Pass(10);
        Assert.Equal(["first", "second", "third", "fourth"], heard);

        void OpenAndClose(PopupRequest request)
        {
            game.PopupManager.RequestSinglePopup(request);
            Pass(1);
            game.PopupManager.CloseAllPopups();
            Pass(1);
        }

        bool Say(string what)
        {
            heard.Add(what);
            game.PopupManager.RequestSinglePopup(new GenericPopupRequest(what));
            return true;
        }
    }

    [Fact]
    public void Nobody_speaks_before_the_players_hands_are_still()
    {
        var game = _model.StartGame();
        TestTutorials.SkipBeginning(game);
        game.PopupManager.CloseAllPopups();
        Pass(1);
        var isHeard = false;
        game.Get<Interruptions>().Await(() => isHeard = true);
        for (var press = 0; press < 1000; press++)
        {
            _time.Application.Input.Add(new InputEvent(InputKind.PointerDown));
            _time.Application.Input.Add(new InputEvent(InputKind.PointerUp));
            Pass(3);
        }
        Assert.False(isHeard);
        Pass(8);
        Assert.True(isHeard);
    }

    [Fact]
    public void Guests_hear_nothing_before_they_are_back()
    {
        var game = _model.StartGame();
        TestTutorials.SkipBeginning(game);
        game.PopupManager.CloseAllPopups();
        var (visits, isHeard) = (game.Get<SocialFeaturesManager>().VisitingModule, false);
        visits.StartVisiting(Friend.DummyProfile.UserId);
        game.Get<Interruptions>().Await(() => isHeard = true);
        Pass(1000);
        Assert.False(isHeard);
        visits.StopVisiting();
        Pass(1000);
        Assert.True(isHeard);
    }

    [Fact]
    public void Who_comes_back_to_a_present_is_left_alone_after_it()
    {
        MeetPresents();
        var isHeard = ComeBackTomorrow();
        Pass(60);
        Assert.False(isHeard());
        Pass(2 * (int)_model.Game!.Properties.Get<InterruptionsProperties>().Rest.TotalSeconds);
        Assert.True(isHeard());
    }

    [Fact]
    public void Who_looks_in_for_a_minute_a_day_hears_something_every_other_time()
    {
        MeetPresents();
        List<bool> heard = [];
        for (var day = 0; day < 6; day++)
        {
            var isHeard = ComeBackTomorrow();
            Pass(60);
            heard.Add(isHeard());
        }
        Assert.Equal([false, true, false, true, false, true], heard);
    }

    private void MeetPresents()
    {
        _model.Forever.GameServer.WebService.OnReply("property.dailyProgress.minimumLevel = 2");
        var game = _model.StartGame();
        TestTutorials.SkipBeginning(game);
        game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(2)), CurrenciesEarnedReason.UnitTest);
        game.XPLevel.EarnLevelUpReward(2, () => { });
        TakePresent(game);
    }

    /// <summary>Takes the present, while something else waits for its turn. Whether it had it.</summary>
    private Func<bool> ComeBackTomorrow()
    {
        _model.StorageController.Save();
        _time.Away(TimeSpan.FromDays(1));
        var game = _model.StartGame();
        Assert.True(game.PopupManager.IsPopupRequested<DailyProgressPopupRequest>());
        TakePresent(game);
        var isHeard = false;
        game.Get<Interruptions>().Await(() => isHeard = true);
        return () => isHeard;
    }

    private static void TakePresent(GameSession game)
    {
        game.DailyProgressManager.PendingReward!.Collect();
        game.PopupManager.OpenedPopupRequests.OfType<CollectVideoMultipliedRewardPopupRequest>().Single().OnCollect!();
        game.PopupManager.CloseAllPopups();
    }

    private void Pass(int seconds)
    {
        for (var second = 0; second < seconds; second++)
            _time.Pass(1);
    }
}
