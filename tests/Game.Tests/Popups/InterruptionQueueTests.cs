using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Social;
using Harborside.Game.Tests.Tutorial;

namespace Harborside.Game.Tests.Popups;

public sealed class InterruptionQueueTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly Model _model = new();

    public void Dispose()
    {
        _model.Release();
        _time.Dispose();
    }

    [Fact]
    public void Queue_opens_one_popup_per_rest_when_the_player_closes_another()
    {
        _model.StartGame();
        var game = _model.Game!;
        TestTutorials.SkipBeginning(game);
        game.PopupManager.CloseAllPopups();
        Pass(3600);
        game.PopupManager.CloseAllPopups();
        var rest = (int)game.Properties.Get<InterruptionQueueProperties>().Rest.TotalSeconds;
        Pass(rest);
        var queue = game.Get<InterruptionQueue>();
        List<string> opened = [];
        queue.Add(() => Open("first"));
        queue.Add(() => false);
        queue.Add(() => Open("second"));
        Pass(1);
        Assert.Empty(opened);
        OpenAndClose(new GenericPopupRequest("asked"));
        Assert.Equal(["first"], opened);

        // The rest begins when the popup closes, not when it opens.
        Pass(rest * 2);
        game.PopupManager.CloseAllPopups();
        Pass(rest - 5);
        Assert.Equal(["first"], opened);

        game.PopupManager.RequestSinglePopup(new GenericPopupRequest("asked"));
        Pass(60);
        Assert.Equal(["first"], opened);
        game.PopupManager.CloseAllPopups();
        Pass(1);
        Assert.Equal(["first", "second"], opened);

        // The daily reward doesn't wait in the queue, but starts a new rest.
        game.PopupManager.CloseAllPopups();
        Pass(rest + 1);
        game.PopupManager.RequestSinglePopup(new DailyProgressPopupRequest());
        Pass(1);
        game.PopupManager.CloseAllPopups();
        queue.Add(() => Open("third"));
        Pass(rest - 5);
        OpenAndClose(new GenericPopupRequest("asked"));
        Assert.Equal(["first", "second"], opened);
        Pass(10);

        // Nothing opens right after the popup of a new level.
        OpenAndClose(new LevelUpPopupRequest(game.XPLevel, game.XPLevel.GetLevelProperties(2)!));
        Assert.Equal(["first", "second"], opened);
        OpenAndClose(new GenericPopupRequest("asked"));
        Assert.Equal(["first", "second", "third"], opened);

        // A new level that opens a second popup starts a new rest.
        game.PopupManager.CloseAllPopups();
        Pass(rest + 1);
        queue.Add(() => Open("after the new level"));
        game.PopupManager.RequestSinglePopup(new LevelUpPopupRequest(game.XPLevel, game.XPLevel.GetLevelProperties(10)!));
        game.PopupManager.RequestInActiveSequence(new GenericPopupRequest("present"));
        Pass(1);
        game.PopupManager.CloseAllPopups();
        Pass(rest - 5);
        OpenAndClose(new GenericPopupRequest("asked"));
        Assert.Equal("third", opened[^1]);
        Pass(10);
        OpenAndClose(new GenericPopupRequest("asked"));
        Assert.Equal("after the new level", opened[^1]);
        opened.RemoveAt(opened.Count - 1);

        // If the player closes no popup, the next one opens after a second rest.
        game.PopupManager.CloseAllPopups();
        queue.Add(() => Open("fourth"));
        Pass((2 * rest) - 5);
        Assert.Equal(["first", "second", "third"], opened);
        Pass(10);
        Assert.Equal(["first", "second", "third", "fourth"], opened);

        void OpenAndClose(PopupRequest request)
        {
            game.PopupManager.RequestSinglePopup(request);
            Pass(1);
            game.PopupManager.CloseAllPopups();
            Pass(1);
        }

        bool Open(string what)
        {
            opened.Add(what);
            game.PopupManager.RequestSinglePopup(new GenericPopupRequest(what));
            return true;
        }
    }

    [Fact]
    public void Queue_waits_until_the_player_is_idle()
    {
        var game = _model.StartGame();
        TestTutorials.SkipBeginning(game);
        game.PopupManager.CloseAllPopups();
        Pass(1);
        var isOpened = false;
        game.Get<InterruptionQueue>().Add(() => isOpened = true);
        for (var press = 0; press < 1000; press++)
        {
            _time.Application.Input.Add(new InputEvent(InputKind.PointerDown));
            _time.Application.Input.Add(new InputEvent(InputKind.PointerUp));
            Pass(3);
        }
        Assert.False(isOpened);
        Pass(8);
        Assert.True(isOpened);
    }

    [Fact]
    public void Queue_waits_until_the_player_returns_from_a_visit()
    {
        var game = _model.StartGame();
        TestTutorials.SkipBeginning(game);
        game.PopupManager.CloseAllPopups();
        var (visits, isOpened) = (game.Get<SocialFeaturesManager>().VisitingModule, false);
        visits.StartVisiting(Friend.DummyProfile.UserId);
        game.Get<InterruptionQueue>().Add(() => isOpened = true);
        Pass(1000);
        Assert.False(isOpened);
        visits.StopVisiting();
        Pass(1000);
        Assert.True(isOpened);
    }

    [Fact]
    public void Daily_reward_starts_a_new_rest()
    {
        UnlockDailyRewards();
        var isOpened = ReturnNextDay();
        Pass(60);
        Assert.False(isOpened());
        Pass(2 * (int)_model.Game!.Properties.Get<InterruptionQueueProperties>().Rest.TotalSeconds);
        Assert.True(isOpened());
    }

    [Fact]
    public void Player_who_plays_one_minute_a_day_sees_a_queued_popup_every_other_day()
    {
        UnlockDailyRewards();
        List<bool> opened = [];
        for (var day = 0; day < 6; day++)
        {
            var isOpened = ReturnNextDay();
            Pass(60);
            opened.Add(isOpened());
        }
        Assert.Equal([false, true, false, true, false, true], opened);
    }

    private void UnlockDailyRewards()
    {
        _model.Forever.GameServer.WebService.OnReply("property.dailyProgress.minimumLevel = 2");
        var game = _model.StartGame();
        TestTutorials.SkipBeginning(game);
        game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(2)), CurrenciesEarnedReason.UnitTest);
        game.XPLevel.EarnLevelUpReward(2, () => { });
        CollectDailyReward(game);
    }

    /// <summary>Collects the daily reward of the next day, then queues something. The result tells whether that has opened.</summary>
    private Func<bool> ReturnNextDay()
    {
        _model.StorageController.Save();
        _time.Minimise(TimeSpan.FromDays(1));
        var game = _model.StartGame();
        Assert.True(game.PopupManager.IsPopupRequested<DailyProgressPopupRequest>());
        CollectDailyReward(game);
        var isOpened = false;
        game.Get<InterruptionQueue>().Add(() => isOpened = true);
        return () => isOpened;
    }

    private static void CollectDailyReward(Game game)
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
