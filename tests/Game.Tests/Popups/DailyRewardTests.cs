using Harborside.Game.Ads;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Popups;

public sealed class DailyRewardTests
{
    private const string HasRewardOnFirstDay = "dailyProgress.reward1.enabled = true\nproperty.dailyProgress.minimumLevel = 3";

    [Theory]
    [InlineData(0, null, 20)]
    [InlineData(0, false, 20)]
    [InlineData(0, true, 40)]
    [InlineData(86400, null, 20)]
    public void Daily_reward_is_paid_once_and_doubled_only_after_a_complete_video(int secondsWithoutVideos, bool? watches, int keys)
    {
        using var stage = new PopupStage(
            changes: $"{HasRewardOnFirstDay}\nproperty.dailyProgress.reward1.reward = SilverKey,40\nproperty.videoAds3.unlockSeconds = {secondsWithoutVideos}");
        var (level, balance) = (stage.Game.XPLevel, stage.Game.Balance);
        balance.EarnCurrencies(Currency.XPCurrency(level.GetXpRequiredForLevel(3)), CurrenciesEarnedReason.Unknown);
        for (var reached = 2; reached <= 3; reached++)
        {
            stage.Window.Frames(25, seconds: 0.1);
            Assert.IsType<LevelUpPopup>(stage.View.TopPopup).OnCloseClicked();
        }
        stage.Window.Frames(25, seconds: 0.1);

        // The daily reward opens right after the level-up popups, and shows the amount without a video.
        var before = balance.GetValue(CurrencyType.SilverKey);
        var daily = Assert.IsType<DailyProgressPopup>(stage.View.TopPopup);
        stage.Window.Show($"daily-reward-{secondsWithoutVideos}");
        Assert.Contains("20", daily.Object.GetInChildren<QVBText>().Select(text => text.Text));
        stage.Window.Press(daily.CollectButton);
        stage.Window.Frames(12, seconds: 0.1);
        var offer = Assert.IsType<CollectVideoMultipliedRewardPopup>(stage.View.TopPopup);
        stage.Window.Show($"daily-reward-offer-{secondsWithoutVideos}");
        Assert.True(offer.WatchVideoButton.Button.IsLive);
        if (watches is { } toItsEnd)
        {
            offer.WatchVideoButton.Button.Click();
            stage.Window.Frames(2);
            var video = Assert.IsType<VideoPopup>(stage.View.TopPopup);
            if (!toItsEnd)
                video.OnCloseClicked();
            Polling.Until(() => !video.IsOpen, () => stage.Window.Frames(1, seconds: 0.5));
            stage.Window.Frames(10);
        }
        offer.CollectButton.Click();
        stage.Window.Frames(1);
        offer.CollectButton.Click();
        stage.Window.Frames(10, seconds: 0.1);
        Assert.Equal(keys, balance.GetValue(CurrencyType.SilverKey) - before);
        Assert.False(daily.IsOpen);
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void Balloon_shows_the_day_unless_it_has_a_reward(int firstReward, bool hasBalloon)
    {
        using var stage = new PopupStage(changes: $"{HasRewardOnFirstDay}\nproperty.dailyProgress.reward1.target = {firstReward}");
        stage.Game.Balance.EarnCurrencies(Currency.XPCurrency(stage.Game.XPLevel.GetXpRequiredForLevel(3)), CurrenciesEarnedReason.Unknown);
        stage.Game.XPLevel.EarnLevelUpReward(3, () => { });
        stage.Popups.CloseAllPopups(instant: true);
        stage.Popups.RequestSinglePopup(new DailyProgressPopupRequest());
        stage.Window.Frames(110);
        stage.Window.Picture($"daily-way-{firstReward}");
        var images = stage.View.TopPopup!.Object.GetInChildren<Image>();
        Assert.Equal(hasBalloon, images.Any(image => image.IsLive && image.Sprite == Resources.Pictures["ui-balloon"]));
    }
}
