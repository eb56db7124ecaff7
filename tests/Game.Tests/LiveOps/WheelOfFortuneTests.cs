using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.LiveOps;

public sealed class WheelOfFortuneTests
{
    [Fact]
    public void Reward_survives_a_restart_and_is_paid_once()
    {
        using var time = new TestTime();
        var model = new Model();
        var game = model.StartGame();
        game.Balance.EarnCurrencies(Currency.TokenCurrency(4), CurrenciesEarnedReason.UnitTest);
        var wheel = game.WheelOfFortune;
        wheel.NormalSpin();
        wheel.NormalSpin();
        Assert.Equal(1, game.Balance.GetValue(CurrencyType.Token));
        var reward = wheel.PendingReward!.VideoReward.Currency;

        // Videos are available by then.
        time.Restart(TimeSpan.FromDays(2));
        game = new Model().StartGame();
        wheel = game.WheelOfFortune;
        Assert.Equal(reward, wheel.PendingReward!.VideoReward.Currency);

        // The player doubles the reward with a video, and clicks twice each time.
        var (adProvider, doubled) = (new ManualAdProvider(), wheel.PendingReward.VideoReward.MultipliedCurrency);
        game.Ads.BuiltInAds.VideoPlayer = adProvider;
        wheel.CollectReward(earnSource: null);
        wheel.CollectReward(earnSource: null);
        var offers = game.PopupManager.OpenedPopupRequests.OfType<CollectVideoMultipliedRewardPopupRequest>().ToList();
        Assert.Single(offers).VideoMultipliedReward.MultiplyWithVideo();
        adProvider.End(true);
        Currencies earned = [];
        game.Balance.CurrenciesEarnedEvent += (currencies, reason) => earned += reason is CurrenciesEarnedReason.WheelOfFortune ? currencies : [];
        offers[0].OnCollect!();
        offers[0].OnCollect!();
        Assert.Equal(new Currencies(doubled), earned);

        // The reward is half of the doubled amount, so an odd amount was rounded.
        Assert.InRange(doubled.Value, (reward.Value * 2) - 1, (reward.Value * 2) + 1);
        Assert.Null(wheel.PendingReward);
    }

    [Fact]
    public void One_spin_a_day_is_free_for_a_video()
    {
        using var time = new TestTime();
        var game = new Model().StartGame();
        var wheel = game.WheelOfFortune;
        var adProvider = new ManualAdProvider();
        var changes = 0;
        game.Ads.BuiltInAds.VideoPlayer = adProvider;
        time.Pass(game.Properties.VideoAds3Properties.UnlockSeconds);
        Assert.True(wheel.CanPlay);
        wheel.TryFreeSpin();
        adProvider.End(false);
        Assert.Null(wheel.PendingReward);
        time.Pass(game.Properties.VideoAds3Properties.TimeoutSeconds);
        wheel.TryFreeSpin();
        adProvider.End(true);
        Assert.NotNull(wheel.PendingReward);
        wheel.CanPlayChangedEvent += () => changes++;
        Assert.False(wheel.CanPlay);
        time.Pass(wheel.FreeSpinCooldownSeconds);
        time.Frames();
        Assert.True(changes > 0 && wheel.CanPlay);
    }

    [Fact]
    public void Each_segment_wins_equally_often_and_cash_rewards_keep_their_value()
    {
        const int Spins = 100_000;
        using var time = new TestTime();
        var game = new Model().StartGame();
        game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(21)), CurrenciesEarnedReason.UnitTest);
        game.Balance.EarnCurrencies(Currency.TokenCurrency(3L * Spins), CurrenciesEarnedReason.UnitTest);
        var (wheel, won, cash) = (game.WheelOfFortune, new int[12], new HashSet<(int Level, long Most)>());
        for (var spin = 0; spin < Spins; spin++)
        {
            Assert.Equal(won.Length, wheel.CurrentRewards.Rewards.Count);
            var rewards = wheel.CurrentRewards.Rewards;
            wheel.NormalSpin();
            var (index, reward) = (wheel.PendingReward!.Index, wheel.PendingReward.VideoReward.Currency);
            won[index]++;
            Assert.Equal(rewards[index], reward);
            wheel.CollectReward(earnSource: null);
            cash.Add((game.XPLevel.Level, wheel.CurrentRewards.Rewards.Max(reward => reward.IsMatchingName(CurrencyType.Cash) ? reward.Value : 0)));
            game.PopupManager.CloseAllPopups(instant: true);
        }
        Assert.All(won, count => Assert.InRange(count, Spins / 12 * 0.94, Spins / 12 * 1.06));
        Assert.InRange(cash.Min(entry => entry.Most), 9500, 12000);

        // A reward that raises the level also raises the next wheel.
        Assert.Distinct(cash.Select(entry => entry.Level));
    }

    [Fact]
    public void Wheel_shows_the_experience_that_it_pays_during_an_event()
    {
        using var stage = new PopupStage(hasServer: true, changes: "wheelLuck.rewards = [XP,10]");
        var (game, wheel) = (stage.Game, stage.Game.WheelOfFortune);
        EventStarter.Start(game, "MultipliedXPEvent", new DateTime(2027, 1, 18));
        stage.Await(() => game.Sales.GetXPMultiplier() > 1);
        game.Ads.BuiltInAds.VideoPlayer = null;
        game.Balance.EarnCurrencies(Currency.TokenCurrency(900), CurrenciesEarnedReason.UnitTest);
        Currencies earned = [], shown = [];
        game.Balance.CurrenciesEarnedEvent += (currencies, reason) => earned += reason is CurrenciesEarnedReason.WheelOfFortune ? currencies : [];
        wheel.RewardCollectedEvent += reward => shown += wheel.GetPayment(reward);
        Polling.Until(() => earned.Contains(CurrencyType.XP), () =>
        {
            wheel.NormalSpin();
            wheel.CollectReward(earnSource: null);
        });
        Assert.Equal(earned.GetValue(CurrencyType.XP), shown.GetValue(CurrencyType.XP));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Event_that_starts_or_ends_changes_the_wheel_but_a_reward_is_paid_in_any_case(bool isPresent)
    {
        using var stage = new PopupStage(1280, 720, hasServer: true);
        var (game, wheel) = (stage.Game, stage.Game.WheelOfFortune);
        game.Ads.BuiltInAds.VideoPlayer = null;
        game.Balance.EarnCurrencies(Currency.TokenCurrency(900), CurrenciesEarnedReason.UnitTest);
        stage.Window.Frames(60);
        stage.Popups.CloseAllPopups(instant: true);
        stage.Popups.RequestSinglePopup(new WheelOfFortunePopupRequest());
        var popup = (WheelOfFortunePopup)stage.View.TopPopup!;
        Assert.False(HasPresents());

        EventStarter.StartPresents(stage, days: 1);
        Assert.True(HasPresents());

        for (wheel.NormalSpin(); wheel.PendingReward!.VideoReward.Currency.IsMatchingName(CurrencyType.Present) != isPresent; wheel.NormalSpin())
        {
            stage.Popups.CloseAllPopups(instant: true);
            wheel.CollectReward(earnSource: null);
        }
        var (reward, rewards) = (wheel.PendingReward, wheel.CurrentRewards);
        stage.Window.Frames(3, seconds: 86400);

        // Presents are worthless after the event, so a pending reward of presents is replaced.
        Assert.Equal((!isPresent, !isPresent), (wheel.PendingReward == reward, wheel.CurrentRewards == rewards));
        Assert.Equal(!isPresent, wheel.CurrentRewards.Rewards.Any(reward => reward.IsMatchingName(CurrencyType.Present)));
        var currency = wheel.PendingReward!.VideoReward.Currency;
        Currencies earned = [];

        // Counts the earned currency itself, because chests and cranes are converted at once.
        game.Balance.CurrenciesEarnedEvent += (currencies, reason) => earned += reason is CurrenciesEarnedReason.WheelOfFortune ? currencies : [];
        wheel.CollectReward(earnSource: null);
        Assert.Equal(currency.Value, earned.GetValue(currency.Name));

        bool HasPresents()
        {
            var present = CurrencySpriteAssetCollection.GetAsset(CurrencyType.Present).DefaultSprite;
            return popup.Wheel.Object.GetInChildren<Image>().Any(image => image.Sprite == present);
        }
    }

    [Fact]
    public void Experience_shows_by_how_much_the_running_event_multiplies_it()
    {
        // The other wheels are empty, so they are never used.
        using var stage = new PopupStage(
            1280, 720, hasServer: true,
            changes: "wheelLuck.rewards = [XP,10|XP,10|XP,10|XP,10|XP,10|XP,10]\nproperty.wheelWork.rewards = []\nproperty.wheelSea.rewards = []");
        EventStarter.Start(stage.Game, "MultipliedXPEvent", new DateTime(2027, 1, 27));
        stage.Game.Ads.BuiltInAds.VideoPlayer = null;
        stage.Game.Balance.EarnCurrencies(new Currency(CurrencyType.Token, 3), CurrenciesEarnedReason.UnitTest);
        var popup = Open(stage);
        stage.Window.Show("wheel-experience");
        Assert.Equal(6, popup.Wheel.Object.GetInChildren<TextBadge>().Count(badge => badge.IsLive));

        stage.Window.Press(popup.NormalSpinButton);
        stage.Window.Press(popup.SkipButton);
        stage.Window.Frames(60);
        stage.Window.Press(popup.CollectButton);
        var frames = 0;
        while (!stage.Window.Root.GetInChildren<TextPling>().Any() && frames++ < 300)
            stage.Window.Frames(1);
        stage.Window.Frames(10);
        stage.Window.Picture("wheel-experience-won");
        Assert.InRange(frames, 0, 299);
    }

    [Fact]
    public void Second_click_on_the_collect_button_does_not_pay_for_a_spin()
    {
        using var stage = new PopupStage(1280, 720);
        stage.Game.Ads.BuiltInAds.VideoPlayer = null;
        stage.Game.Balance.EarnCurrencies(Currency.TokenCurrency(60), CurrenciesEarnedReason.UnitTest);
        WheelOfFortunePopup popup;
        Vector2 place;
        do
        {
            popup = Open(stage);
            place = stage.Window.Camera.WorldToScreen(new Vector3(popup.NormalSpinButton.Object.Rect.GetWorldRect().Centre, 0));
            stage.Window.Press(place);
            stage.Window.Press(popup.SkipButton);

            // The button for a chest appears where the last one was, so it ignores clicks until the player has seen it.
            stage.Window.Frames(40);
            stage.Window.Press(popup.CollectButton);
        }
        while (stage.View.TopPopup != popup); // A chest opens its own popup.

        stage.Window.Application.Input.Add(new InputEvent(InputKind.PointerMove) { Position = place });
        while (popup.CurrentState is WheelOfFortunePopup.State.Transition)
            stage.Window.Frames(1);
        stage.Window.Press(place);
        Assert.Equal(WheelOfFortunePopup.State.WaitingForSpin, popup.CurrentState);
        stage.Window.Frames(40);
        stage.Window.Press(place);
        Assert.Equal(WheelOfFortunePopup.State.Spinning, popup.CurrentState);
    }

    [Fact]
    public void Wheel_stops_at_the_reward_and_allocates_nothing_while_it_turns()
    {
        using var stage = new PopupStage(1280, 720, changes: "videoAds3.unlockSeconds = 0");
        stage.Game.Balance.EarnCurrencies(Currency.TokenCurrency(9), CurrenciesEarnedReason.UnitTest);
        stage.Window.Frames(90);
        stage.Popups.RequestSinglePopup(new WheelOfFortunePopupRequest());
        var (popup, wheel) = ((WheelOfFortunePopup)stage.View.TopPopup!, stage.Game.WheelOfFortune);
        stage.Window.Show("wheel-waiting");

        // Without videos, the reward can't be doubled.
        var videoPlayer = stage.Game.Ads.BuiltInAds.VideoPlayer;
        stage.Game.Ads.BuiltInAds.VideoPlayer = null;
        Spin();
        var part = popup.Wheel.Turning.Transform.Rotation / 30;
        Assert.Equal(0, (part + wheel.PendingReward!.Index) % 12, tolerance: 0.01);
        stage.Window.Show("wheel-won");

        var reward = wheel.PendingReward.VideoReward.Currency;
        stage.Window.Press(popup.CollectButton);
        stage.Window.Press(popup.CollectButton);
        stage.Window.Picture("wheel-taking");
        Assert.Null(wheel.PendingReward);
        if (stage.View.TopPopup == popup)
        {
            stage.Window.Frames(200);
            stage.Window.Show("wheel-next");
            Assert.Equal((WheelOfFortunePopup.State.WaitingForSpin, reward.Value), (popup.CurrentState, popup.Winnings.Winnings.GetValue(reward.Name)));

            // The text for a temporary crane contains its duration.
            var amount = CurrencyAmountView.GetText(reward.ToCurrencyType(), reward.Value).Translate();
            Assert.Contains(popup.Winnings.Items.GetInChildren<Harborside.Game.UI.QVBText>(), text => text.Text == amount);

            // With videos, a popup offers to double the reward first.
            stage.Game.Ads.BuiltInAds.VideoPlayer = videoPlayer;
            Spin();
            stage.Window.Press(popup.CollectButton);
            Assert.IsType<CollectVideoMultipliedRewardPopup>(stage.View.TopPopup);
        }

        void Spin()
        {
            stage.Window.Press(popup.NormalSpinButton);
            stage.Window.Frames(80);
            stage.Window.Picture("wheel-turning");

            // Only sounds allocate a little, at each click of the wheel. A picture that is loaded meanwhile allocates more, but only once.
            const int ClickBytes = 120, Clicks = 8;
            Assert.InRange(Enumerable.Range(0, 3).Min(_ => CountBytes(frames: 20)), 0, ClickBytes * Clicks);
            Assert.Equal(WheelOfFortunePopup.State.Spinning, popup.CurrentState);
            stage.Window.Press(popup.SkipButton);
            stage.Window.Frames(60);
            Assert.Equal(WheelOfFortunePopup.State.CollectReward, popup.CurrentState);
        }

        long CountBytes(int frames)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            stage.Window.Frames(frames);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }

    private static WheelOfFortunePopup Open(PopupStage stage)
    {
        stage.Popups.CloseAllPopups(instant: true);
        stage.Popups.RequestSinglePopup(new WheelOfFortunePopupRequest());
        stage.Window.Frames(60);
        return Assert.IsType<WheelOfFortunePopup>(stage.View.TopPopup);
    }
}
