using Harborside.Game.Ads;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Economy;

public sealed class VideoMultipliedRewardTests
{
    [Fact]
    public void Popup_shows_the_old_and_the_doubled_amount_after_the_video()
    {
        using var stage = new PopupStage(changes: "videoAds3.unlockSeconds = 0");
        var reward = new VideoMultipliedReward(
            stage.Game.VideoAdsManager, Currency.GoldCurrency(8), 2, VideoSource.DoubleDailyReward, stage.Game.XPLevel);
        stage.Popups.RequestSinglePopup(new CollectVideoMultipliedRewardPopupRequest(reward, onCollect: null, PopupDismissableType.All));
        stage.Window.Frames(60);
        var popup = Assert.IsType<CollectVideoMultipliedRewardPopup>(stage.View.TopPopup);
        stage.Window.Press(popup.WatchVideoButton.Button);
        Polling.Until(() => reward.IsMultiplied, () => stage.Window.Frames(1));
        stage.Window.Frames(90);
        var texts = popup.Object.GetInChildren<QVBText>().Where(text => text.IsLive).Select(text => text.Text);
        Assert.Equal(["4", "8"], texts.Where(text => int.TryParse(text, out _)));
    }

    [Theory]
    [InlineData(PopupDismissableType.All, true)]
    [InlineData(PopupDismissableType.None, false)]
    public void Popup_has_a_close_button_only_if_the_reward_can_be_collected_later(PopupDismissableType dismissable, bool canClose)
    {
        using var stage = new PopupStage();
        var (isTaken, reward) = (false, new VideoMultipliedReward(
            stage.Game.VideoAdsManager, Currency.GoldCurrency(8), 2, VideoSource.DoubleOngoingQuestReward, stage.Game.XPLevel));
        stage.Popups.RequestSinglePopup(new CollectVideoMultipliedRewardPopupRequest(reward, () => isTaken = true, dismissable));
        stage.Window.Frames(60);
        stage.Window.Press(stage.View.TopPopup!.Window!.CloseButton!);
        Assert.Equal((false, !canClose), (isTaken, stage.Popups.IsShowingPopup));
    }

    [Fact]
    public void Enter_collects_the_reward_instead_of_starting_the_video()
    {
        using var stage = new PopupStage(changes: "videoAds3.unlockSeconds = 0");
        var (isTaken, reward) = (false, new VideoMultipliedReward(
            stage.Game.VideoAdsManager, Currency.GoldCurrency(8), 2, VideoSource.DoubleDailyReward, stage.Game.XPLevel));
        stage.Popups.RequestSinglePopup(new CollectVideoMultipliedRewardPopupRequest(reward, () => isTaken = true, PopupDismissableType.All));
        stage.Window.Frames(60);
        stage.Window.Press(Key.Enter);
        stage.Window.Frames(60);
        Assert.Equal((true, false), (isTaken, stage.Popups.IsShowingPopup));
    }
}
