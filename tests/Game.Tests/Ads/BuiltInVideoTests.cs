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
    public void Each_film_is_another_one_and_only_its_end_brings_the_reward()
    {
        using var stage = new PopupStage(
            changes: "videoAds3.unlockSeconds = 0\nproperty.videoAds3.timeoutSeconds = 0\nproperty.videoAds3.maxVideosPerTimespan = 20");
        var videos = stage.Game.Ads.VideoAds3Manager;
        var (texts, answers) = (new HashSet<string>(), new List<bool>());
        for (var film = 0; film < BuiltInVideos.All.Count; film++)
        {
            Assert.True(videos.ShowAd(answers.Add, VideoSource.DoubleDailyReward));
            Assert.False(videos.IsReady);
            var popup = (VideoPopup)stage.View.TopPopup!;
            var text = popup.Text.Text;
            Assert.True(texts.Add(text));
            stage.Look.Show($"film-{film}-start");
            for (var second = 0; second < 4; second++)
                stage.Look.Frames(1, seconds: 0.9);
            Assert.Equal(60, stage.Look.Application.TargetFrameRate);
            stage.Look.Picture($"film-{film}");
            if (film == 0)
                popup.OnCloseClicked();
            for (var second = 0; second < 10 && answers.Count == film; second++)
                stage.Look.Frames(1, seconds: 1);
            stage.Look.Frames(10, seconds: 0.1);
        }
        Assert.Equal([false, true, true, true, true, true], answers);
        Assert.Equal(5, stage.Game.GameStats.NumberOfVideosWatched);
    }

    [Fact]
    public void A_film_answers_whoever_closes_it_and_also_when_its_turn_never_comes()
    {
        var (popups, answers) = (new PopupManager(), new List<bool>());
        popups.RequestSinglePopup(new VideoPopupRequest(answers.Add) { IsWatched = true });
        popups.RequestSinglePopup(new VideoPopupRequest(answers.Add));
        popups.CloseAllPopups();
        Assert.Equal([true, false], answers);
    }

    [Fact]
    public void Films_in_a_row_never_eat_up_a_long_wait()
    {
        using var stage = new PopupStage();
        var (videos, adProvider, watched) = (stage.Game.Ads.VideoAds2Manager, new ManualAdProvider(), 0);
        stage.Game.Ads.AdProviderPool.VideoPlayer = adProvider;
        for (var hour = 0; hour < 23; hour++)
        {
            if (videos.IsReady && videos.ShowAd(null, VideoSource.HalfTime_BuildingUpgrade))
            {
                adProvider.End(isWatched: true);
                watched++;
            }
            Assert.False(videos.IsReady);
            stage.Look.Frames(1, seconds: 3600);
        }
        Assert.InRange(watched, 2, 12);
    }

    [Fact]
    public void Whoever_wants_a_film_hears_why_none_comes()
    {
        using var stage = new PopupStage();
        var (videos, tries, starts) = (new TestVideos(), 0, true);
        var button = new WatchVideoButton(stage.Game.PopupManager, "watch", () => ++tries > 0 && starts);
        button.Initialize(videos);
        stage.Look.Put(button, 300, 300, 300, 76);
        Assert.True(button.Button.IsLive);
        Assert.Equal(("ad_not_available", 0), (Press(), tries));

        videos.IsAvailable = true;
        button.UpdateLook();
        Assert.Equal((null, 1), (Press(), tries));
        starts = false;
        Assert.Equal(("ad_failed_to_show", 2), (Press(), tries));

        string? Press()
        {
            stage.Look.Frames(2);
            button.Button.Click();
            stage.Look.Show($"film-button-{tries}");
            var message = (stage.Game.PopupManager.TopPopupRequest as GenericPopupRequest)?.AnalyticsScreenName;
            stage.Game.PopupManager.CloseAllPopups();
            stage.Look.Frames(60);
            return message;
        }
    }

    [Fact]
    public void Whatever_doubles_a_reward_has_a_film_from_the_first_minute_on_and_other_places_take_their_time()
    {
        using var time = new TestTime();
        var game = new Model().StartGame();
        var (ads, adProvider) = (game.Ads, new ManualAdProvider());
        ads.AdProviderPool.VideoPlayer = adProvider;
        BaseAdsManager[] others = [ads.VideoAds2Manager, ads.RewardedInterstitialLevelUpManager];

        // The presents of a day, its quests, chests and the wheel.
        const int RewardsOfADay = 10;
        for (var reward = 0; reward < RewardsOfADay; reward++)
            Watch(game.VideoAdsManager);
        Watch(ads.VideoAds1Manager);
        Assert.True(game.Get<TreasureChestManager>().WoodenChestVideoAdsManager.IsReady);
        time.Pass(TimeSpan.FromMinutes(29));
        Assert.DoesNotContain(others, place => place.IsReady);

        // Those that start by themselves come in another month.
        time.Pass(TimeSpan.FromDays(30));
        foreach (var place in others)
        {
            Watch(place);
            time.Pass(TimeSpan.FromMinutes(9));
            Assert.False(place.IsReady);
        }

        void Watch(BaseAdsManager place)
        {
            Assert.True(place.ShowAd(null, VideoSource.Unknown));
            adProvider.End(isWatched: true);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_new_level_pays_more_after_a_film_that_starts_by_itself(bool isWatched)
    {
        using var stage = new PopupStage(changes: "rewardedInterstitialLevelUpAds.unlockSeconds = 0");
        var (level, balance) = (stage.Game.XPLevel, stage.Game.Balance);
        var reward = level.GetLevelProperties(2)!.Reward.GetValue(CurrencyType.Cash);
        var cash = balance.GetValue(CurrencyType.Cash);
        balance.EarnCurrencies(Currency.XPCurrency(level.GetXpRequiredForLevel(2)), CurrenciesEarnedReason.Unknown);
        stage.Look.Frames(150);
        Assert.IsType<LevelUpPopup>(stage.View.TopPopup).OnCloseClicked();
        stage.Look.Frames(60);
        var offer = Assert.IsType<RewardedInterstitialPopup>(stage.View.TopPopup);
        stage.Look.Show("film-for-level");
        stage.Look.AssertTextsFit();
        if (isWatched)
        {
            stage.Look.Frames(offer.Request!.RewardedInterstitialAdsManager.CountdownSeconds + 1, seconds: 1);
            Assert.IsType<VideoPopup>(stage.View.TopPopup);
            Polling.Until(() => !offer.IsOpen, () => stage.Look.Frames(1, seconds: 0.5));
        }
        else
        {
            offer.OnCloseClicked();
        }
        stage.Look.Frames(150);
        Assert.Equal(cash + (isWatched ? reward * 3 / 2 : reward), balance.GetValue(CurrencyType.Cash));
        Assert.False(stage.Popups.IsPopupRequested<LevelUpPopupRequest>());
        Assert.False(stage.Part<HUDLevel>().Bar.IsLevelingUp);
    }

    [Fact]
    public void The_wheel_turns_once_more_for_whoever_has_no_tokens_left()
    {
        using var time = new TestTime();
        var model = new Model();
        var game = model.StartGame();
        var (wheel, adProvider) = (game.Get<WheelOfFortune>(), new ManualAdProvider());
        game.Ads.AdProviderPool.VideoPlayer = adProvider;
        time.Pass(game.Properties.Get<AdsProperties>().RewardedInterstitial.UnlockSeconds);
        wheel.TryExtraSpin([]);
        var offer = game.PopupManager.OpenedPopupRequests.OfType<RewardedInterstitialPopupRequest>().Single();
        offer.Watch(_ => game.PopupManager.ClosePopup(offer));
        adProvider.End(isWatched: true);
        Assert.NotNull(wheel.PendingReward);
        Assert.False(wheel.CanExtraSpin);
    }

    [Fact]
    public void The_offer_on_the_HUD_shows_how_much_there_is()
    {
        using var stage = new PopupStage(changes: "videoAds1.unlockSeconds = 0\nproperty.hudVideoButton.availableIntervalMinutes = 0");
        var offers = stage.Game.Get<HUDVideoButtonManager>();
        stage.Await(() => offers.CurrentOffer != null);
        var amount = Localization.Integer(offers.CurrentOffer!.Reward.Value).Translate();
        Assert.Contains(stage.Part<HUDVideoButtonView>().Object.GetInChildren<QVBText>(), text => text.Text == amount);
    }

    [Fact]
    public void Who_says_yes_when_the_last_film_is_gone_hears_that_there_is_none()
    {
        using var stage = new PopupStage(changes: "videoAds1.unlockSeconds = 0\nproperty.hudVideoButton.availableIntervalMinutes = 0");
        var offers = stage.Game.Get<HUDVideoButtonManager>();
        stage.Await(() => offers.CurrentOffer != null);
        offers.CurrentOffer!.WatchVideo();
        stage.Look.Frames(60);
        var popup = Assert.IsType<GenericPopup>(stage.View.TopPopup);
        stage.Game.Ads.AdProviderPool.VideoPlayer = null;
        stage.Look.Press(popup.GenericPopupBody.LeftButton);
        stage.Look.Show("film-gone");
        Assert.Equal("ad_not_available", Assert.IsType<GenericPopupRequest>(Assert.Single(stage.Popups.OpenedPopupRequests)).AnalyticsScreenName);
        stage.Look.Press(popup.GenericPopupBody.LeftButton);
        Assert.False(stage.Popups.IsShowingPopup);
    }

    [Fact]
    public void Nobody_is_interrupted_by_a_film()
    {
        using var stage = new PopupStage();
        Assert.False(stage.Game.Ads.InterstitialAdsManager.IsReady);
        Assert.False(stage.Game.Ads.AppOpenAdsManager.IsReady);
    }

    [Fact]
    public void Sound_effects_come_back_when_the_scene_ends_during_a_film()
    {
        using var stage = new PopupStage();
        AudioManager.PlayLoopingClip(Clip.CatchingCrooksSiren);
        var siren = stage.Look.Application.Scenes.FindAll<AudioSource>().Single(static source => source.Loop && source.Volume == 1);
        stage.Popups.RequestSinglePopup(new VideoPopupRequest(_ => { }));
        Assert.Equal(0, siren.Volume);
        stage.View.Object.Destroy();
        stage.Look.Frames(1);
        Assert.Equal(1, siren.Volume);
    }
}
