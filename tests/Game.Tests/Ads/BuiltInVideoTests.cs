using Harborside.Game.Ads;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Tests.Economy;
using Harborside.Game.Tests.LiveOps;
using Harborside.Game.Tests.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Ads;

public sealed class BuiltInVideoTests
{
    [Fact]
    public void Videos_differ_from_each_other_and_give_a_reward_only_if_they_are_watched_to_the_end()
    {
        using var stage = new PopupStage(
            changes: "videoAds3.unlockSeconds = 0\nproperty.videoAds3.timeoutSeconds = 0\nproperty.videoAds3.maxVideosPerTimespan = 20");
        var videos = stage.Game.Ads.VideoAds3Manager;
        var (texts, results) = (new HashSet<string>(), new List<bool>());
        for (var video = 0; video < BuiltInVideos.All.Count; video++)
        {
            Assert.True(videos.ShowAd(results.Add, VideoSource.DoubleDailyReward));
            Assert.False(videos.IsReady);
            var popup = (VideoPopup)stage.View.TopPopup!;
            var text = popup.Text.Text;
            Assert.True(texts.Add(text));
            stage.Window.Show($"video-{video}-start");
            for (var second = 0; second < 4; second++)
                stage.Window.Frames(1, seconds: 0.9);
            Assert.Equal(60, stage.Window.Application.TargetFrameRate);
            stage.Window.Picture($"video-{video}");
            if (video == 0)
                popup.OnCloseClicked();
            for (var second = 0; second < 10 && results.Count == video; second++)
                stage.Window.Frames(1, seconds: 1);
            stage.Window.Frames(10, seconds: 0.1);
        }
        Assert.Equal([false, true, true, true, true, true], results);
        Assert.Equal(5, stage.Game.GameStats.NumberOfVideosWatched);
    }

    [Fact]
    public void Callback_of_a_video_is_called_when_its_popup_is_closed_even_if_it_was_never_shown()
    {
        var (popups, results) = (new PopupManager(), new List<bool>());
        popups.RequestSinglePopup(new VideoPopupRequest(results.Add) { IsWatched = true });
        popups.RequestSinglePopup(new VideoPopupRequest(results.Add));
        popups.CloseAllPopups();
        Assert.Equal([true, false], results);
    }

    [Fact]
    public void Videos_that_shorten_an_upgrade_are_only_available_every_few_hours()
    {
        using var stage = new PopupStage();
        var videos = stage.Game.Ads.VideoAds2Manager;
        var adProvider = new ManualAdProvider();
        var watched = 0;
        stage.Game.Ads.BuiltInAds.VideoPlayer = adProvider;
        for (var hour = 0; hour < 23; hour++)
        {
            if (videos.IsReady && videos.ShowAd(null, VideoSource.HalfTime_BuildingUpgrade))
            {
                adProvider.End(isWatched: true);
                watched++;
            }
            Assert.False(videos.IsReady);
            stage.Window.Frames(1, seconds: 3600);
        }
        Assert.InRange(watched, 2, 12);
    }

    [Fact]
    public void Limit_of_videos_counts_all_that_ended_in_the_last_24_hours_even_after_a_restart()
    {
        using var time = new TestTime();
        var (model, adProvider, watched) = (new Model(), new ManualAdProvider(), new List<int>());
        model.Forever.GameServer.WebService.OnReply(string.Join("\nproperty.videoAds1.", [
            "", "unlockSeconds = 0", "timeoutSeconds = 0", "timespanDurationHours = 24", "maxVideosPerTimespan = 3"]));
        var start = AntiCheatDateTime.UtcNow;
        foreach (var hour in (int[])[0, 10, 20, 23, 25, 26, 33, 35, 36, 45])
        {
            time.Pass(start.AddHours(hour) - AntiCheatDateTime.UtcNow);
            var ads = model.StartGame().Ads;
            ads.BuiltInAds.VideoPlayer = adProvider;
            if (ads.VideoAds1Manager.IsReady && ads.VideoAds1Manager.ShowAd(null, VideoSource.HUDVideoButton))
            {
                // A video that the player closes early counts, too.
                adProvider.End(isWatched: hour != 10);
                watched.Add(hour);
            }
            model.StorageController.Save();
        }
        Assert.Equal([0, 10, 20, 25, 35, 45], watched);
    }

    [Fact]
    public void Video_button_explains_why_no_video_starts()
    {
        using var stage = new PopupStage();
        var videos = new TestVideos();
        var tries = 0;
        var starts = true;
        var button = new WatchVideoButton(stage.Game.PopupManager, "watch", () => ++tries > 0 && starts);
        button.Initialize(videos);
        stage.Window.Put(button, 300, 300, 300, 76);
        Assert.True(button.Button.IsLive);
        Assert.Equal(("ad_not_available", 0), (Press(), tries));

        videos.IsAvailable = true;
        button.UpdateLook();
        Assert.Equal((null, 1), (Press(), tries));
        starts = false;
        Assert.Equal(("ad_failed_to_show", 2), (Press(), tries));

        string? Press()
        {
            stage.Window.Frames(2);
            button.Button.Click();
            stage.Window.Show($"video-button-{tries}");
            var message = (stage.Game.PopupManager.TopPopupRequest as GenericPopupRequest)?.AnalyticsScreenName;
            stage.Game.PopupManager.CloseAllPopups();
            stage.Window.Frames(60);
            return message;
        }
    }

    [Fact]
    public void Videos_that_double_rewards_are_available_at_once_and_others_only_later()
    {
        using var time = new TestTime();
        var game = new Model().StartGame();
        var (ads, adProvider) = (game.Ads, new ManualAdProvider());
        ads.BuiltInAds.VideoPlayer = adProvider;
        BaseAdsManager[] others = [ads.VideoAds2Manager, ads.RewardedInterstitialLevelUpManager];

        // As many as the daily rewards, quests, chests and spins of the wheel in one day.
        const int RewardsOfADay = 10;
        for (var reward = 0; reward < RewardsOfADay; reward++)
            Watch(game.VideoAdsManager);
        Watch(ads.VideoAds1Manager);
        Assert.True(game.TreasureChestManager.WoodenChestVideoAdsManager.IsReady);
        time.Pass(TimeSpan.FromMinutes(29));
        Assert.DoesNotContain(others, manager => manager.IsReady);

        // Videos that are offered without the player's request begin after a month.
        time.Pass(TimeSpan.FromDays(30));
        foreach (var manager in others)
        {
            Watch(manager);
            time.Pass(TimeSpan.FromMinutes(9));
            Assert.False(manager.IsReady);
        }

        void Watch(BaseAdsManager manager)
        {
            Assert.True(manager.ShowAd(null, VideoSource.Unknown));
            adProvider.End(isWatched: true);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Watching_a_video_after_a_new_level_increases_its_reward(bool isWatched)
    {
        using var stage = new PopupStage(changes: "rewardedInterstitialLevelUpAds.unlockSeconds = 0");
        var (level, balance) = (stage.Game.XPLevel, stage.Game.Balance);
        var reward = level.GetLevelProperties(2)!.Reward.GetValue(CurrencyType.Cash);
        var cash = balance.GetValue(CurrencyType.Cash);
        balance.EarnCurrencies(Currency.XPCurrency(level.GetXpRequiredForLevel(2)), CurrenciesEarnedReason.Unknown);
        stage.Window.Frames(150);
        Assert.IsType<LevelUpPopup>(stage.View.TopPopup).OnCloseClicked();
        stage.Window.Frames(60);
        var offer = Assert.IsType<RewardedInterstitialPopup>(stage.View.TopPopup);
        stage.Window.Show("video-for-level");
        stage.Window.AssertTextsFit();
        if (isWatched)
        {
            stage.Window.Frames(offer.Request!.RewardedInterstitialAdsManager.CountdownSeconds + 1, seconds: 1);
            Assert.IsType<VideoPopup>(stage.View.TopPopup);
            Polling.Until(() => !offer.IsOpen, () => stage.Window.Frames(1, seconds: 0.5));
        }
        else
        {
            offer.OnCloseClicked();
        }
        stage.Window.Frames(150);
        Assert.Equal(cash + (isWatched ? reward * 3 / 2 : reward), balance.GetValue(CurrencyType.Cash));
        Assert.False(stage.Popups.IsPopupRequested<LevelUpPopupRequest>());
        Assert.False(stage.FindHUDPart<HUDLevel>().Bar.IsLevelingUp);
    }

    [Fact]
    public void Video_gives_another_spin_of_the_wheel_without_tokens()
    {
        using var time = new TestTime();
        var model = new Model();
        var game = model.StartGame();
        var (wheel, adProvider) = (game.WheelOfFortune, new ManualAdProvider());
        game.Ads.BuiltInAds.VideoPlayer = adProvider;
        time.Pass(game.Properties.RewardedInterstitialProperties.UnlockSeconds);
        wheel.TryExtraSpin([]);
        var offer = game.PopupManager.OpenedPopupRequests.OfType<RewardedInterstitialPopupRequest>().Single();
        offer.Watch(_ => game.PopupManager.ClosePopup(offer));
        adProvider.End(isWatched: true);
        Assert.NotNull(wheel.PendingReward);
        Assert.False(wheel.CanExtraSpin);
    }

    [Fact]
    public void Video_offer_in_the_HUD_shows_the_amount_of_its_reward()
    {
        using var stage = new PopupStage(changes: "videoAds1.unlockSeconds = 0\nproperty.hudVideoButton.availableIntervalMinutes = 0");
        var offers = stage.Game.HUDVideoButtonManager;
        stage.Await(() => offers.CurrentOffer != null);
        var amount = Localization.Integer(offers.CurrentOffer!.Reward.Value).Translate();
        Assert.Contains(stage.FindHUDPart<HUDVideoButtonView>().Object.GetInChildren<QVBText>(), text => text.Text == amount);
    }

    [Fact]
    public void Player_who_accepts_an_offer_is_told_if_there_is_no_video_any_more()
    {
        using var stage = new PopupStage(changes: "videoAds1.unlockSeconds = 0\nproperty.hudVideoButton.availableIntervalMinutes = 0");
        var offers = stage.Game.HUDVideoButtonManager;
        stage.Await(() => offers.CurrentOffer != null);
        offers.CurrentOffer!.WatchVideo();
        stage.Window.Frames(60);
        var popup = Assert.IsType<GenericPopup>(stage.View.TopPopup);
        stage.Game.Ads.BuiltInAds.VideoPlayer = null;
        stage.Window.Press(popup.GenericPopupBody.LeftButton);
        stage.Window.Show("video-gone");
        Assert.Equal("ad_not_available", Assert.IsType<GenericPopupRequest>(Assert.Single(stage.Popups.OpenedPopupRequests)).AnalyticsScreenName);
        stage.Window.Press(popup.GenericPopupBody.LeftButton);
        Assert.False(stage.Popups.IsShowingPopup);
    }

    [Fact]
    public void Videos_without_a_reward_are_disabled()
    {
        using var stage = new PopupStage();
        Assert.False(stage.Game.Ads.InterstitialAdsManager.IsReady);
        Assert.False(stage.Game.Ads.AppOpenAdsManager.IsReady);
    }

    [Fact]
    public void Sound_effects_return_if_the_scene_ends_during_a_video()
    {
        using var stage = new PopupStage();
        AudioManager.PlayLoopingClip(Clip.CatchingCrooksSiren);
        var siren = stage.Window.Application.Scenes.FindAll<AudioSource>().Single(static source => source.Loop && source.Volume == 1);
        stage.Popups.RequestSinglePopup(new VideoPopupRequest(_ => { }));
        Assert.Equal(0, siren.Volume);
        stage.View.Object.Destroy();
        stage.Window.Frames(1);
        Assert.Equal(1, siren.Volume);
    }
}
