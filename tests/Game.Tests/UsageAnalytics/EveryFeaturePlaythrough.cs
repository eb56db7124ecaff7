using Harborside.Game.Ads;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.Tests.Buildings;
using Harborside.Game.Tests.LiveOps;
using Harborside.Game.Tests.Popups;
using Harborside.Game.Tutorial;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tests.UsageAnalytics;

/// <summary>
/// Uses the features that a simulated day of play doesn't reach, such as offers, settings and videos, to report their analytics events.
/// </summary>
internal static class EveryFeaturePlaythrough
{
    public static void Play()
    {
        OpenCalendarDoor();
        ReachLevelInSecondSession();
        using var stage = new PopupStage(
            hasServer: true, changes: """
                rewardedInterstitialAds.maxVideosPerTimespan = 2
                property.appOpenAds.maxVideosPerTimespan = 2
                property.interstitialAds.maxPerSession = 2
                """);
        GameRandom.Shared = new GameRandom(seed: 1);
        stage.SignIn();
        LookAtOffers(stage);
        ChangeSettings(stage.Model.Device.Settings);
        PayForSpeedups(stage);
        Shop(stage);
        WatchVideos(stage);
        OpenLinks(stage);
        PlayPresentsEvent(stage);
        AcceptRequests(stage);
    }

    private static void ChangeSettings(Settings settings)
    {
        settings.ToggleMusic(false);
        settings.ToggleSoundEffects(false);
        settings.ToggleNotifications(false);
        settings.SwitchLanguage(Localization.AvailableCultures.First(culture => culture.Identifier == "German")!, logAnalytics: true);
        settings.SwitchLanguage(Localization.AvailableCultures.First(culture => culture.Identifier == "English")!, logAnalytics: true);
    }

    private static void LookAtOffers(PopupStage stage)
    {
        stage.Game.Balance.EarnCurrencies(Currencies.Parse("GoldKey,100,SilverKey,900,FriendPoint,50"), CurrenciesEarnedReason.UnitTest);
        var offers = stage.Game.OneTimeOfferManager;
        foreach (var offer in (OneTimeOfferBase[])[offers.BuildingOffer, offers.TreasureChestOffer])
        {
            Assert.Contains(Enumerable.Range(1, 60), offer.CanDealBeOffered);
            Open(stage, new OneTimeOfferPopupRequest(offer));
        }
        stage.Game.Balance.EarnCurrencies(Currency.GoldCurrency(9000), CurrenciesEarnedReason.UnitTest);
        offers.BuildingOffer.Purchase(offers.BuildingOffer.DiscountedPrice);
    }

    private static void PayForSpeedups(PopupStage stage)
    {
        stage.Game.Balance.SpendCurrencies(Currency.GoldCurrency(1000), CurrenciesSpentReason.UnitTest);
        for (var count = 0; count < 20; count++)
        {
            var building = stage.Place("cottage", isFinished: false);
            building.ConstructionUpspeedableProcess!.PaidSpeedup();
            building.StartDemolishing(instant: true);
        }
        stage.Popups.CloseAllPopups(instant: true);
    }

    private static void Shop(PopupStage stage)
    {
        var game = stage.Game;
        for (var visit = 0; visit < 10; visit++)
            Open(stage, new ShopPopupRequest(ShopMenuTabs.Gold));
        game.TreasureChestManager.BuyChestWithKeys(game.TreasureChestManager.GetTreasureChest(TreasureChestType.Silver)!);
        game.KeyDealsManager.KeyDeals[0].OnPurchased();
        stage.Popups.CloseAllPopups(instant: true);

        for (var offer = 0; offer < 3; offer++)
        {
            stage.Window.Frames(2, seconds: 50_000);
            stage.OfferCrane();
        }
        Open(stage, new CraneOfferPopupRequest(game.CraneOfferManager.CraneOffer!));
        var boat = Assert.IsType<CraneOfferIAP>(game.CraneOfferManager.CraneOffer).Product!;
        stage.Window.Frames(1, seconds: 864_000);
        game.Get<IAPStore>().Purchase(boat);
        stage.Popups.CloseAllPopups(instant: true);
        stage.Window.Frames(2, seconds: 864_000);
        stage.Popups.CloseAllPopups(instant: true);
        stage.Popups.RequestSinglePopup(new OneTimeOfferPopupRequest(game.OneTimeOfferManager.TreasureChestOffer));
        stage.Window.Frames(20);
        Assert.IsType<OneTimeOfferPopup>(stage.View.TopPopup).Object.GetInChildren<IAPButton>().Single().Button.Click();
        var land = game.IslandsManager.Islands[0].ExpansionManager.AllExpansionBlocks.First(block => block.IsPlayerUnlockable)!;
        land.TryPurchase(land.SaleGoldPrice);
        stage.Popups.CloseAllPopups(instant: true);
    }

    private static void WatchVideos(PopupStage stage)
    {
        var (ads, videos) = (stage.Game.Ads, new ShortVideos());
        ads.BuiltInAds.VideoPlayer = videos;
        foreach (var isWatched in (bool[])[true, false])
        {
            videos.IsWatched = isWatched;
            stage.Window.Frames(2, seconds: 50_000);
            stage.Popups.CloseAllPopups(instant: true);
            ads.VideoAds2Manager.ShowAd(null, VideoSource.DoubleDailyReward);
            ads.RewardedInterstitialManager.ShowAd(null, VideoSource.WheelOfFortuneExtraSpin);
            ads.AppOpenAdsManager.ShowAd(null, VideoSource.AppOpen);
            ads.InterstitialAdsManager.PopDisableInterstitialsRequest(stage.Game.TutorialManager);
            ads.InterstitialAdsManager.ShowAd();
        }
        for (var minute = 0; minute < 60 && stage.Game.HUDVideoButtonManager.CurrentOffer == null; minute++)
            stage.Window.Frames(1, seconds: 60);
        stage.Game.HUDVideoButtonManager.CurrentOffer!.WatchVideo();
        stage.Popups.CloseAllPopups(instant: true);
    }

    private static void OpenLinks(PopupStage stage)
    {
        var (game, application) = (stage.Game, stage.Window.Application);
        foreach (var type in Enum.GetValues<SocialMediaType>())
            SocialMediaLinks.OpenUrl(type);
        application.OpenLink("harborside:gift?code=late-but-here");
        stage.Window.Frames(30);
        stage.Popups.CloseAllPopups(instant: true);
        game.GameServer.MABManager.OnReply("abgroup = 1a2b");
    }

    private static void PlayPresentsEvent(PopupStage stage)
    {
        var presents = EventStarter.StartPresents(stage, days: 1);
        stage.Popups.CloseAllPopups(instant: true);
        presents.OpenEventPopup();
        stage.Window.Frames(30);
        stage.Game.Balance.EarnCurrencies(Currency.TicketCurrency(60), CurrenciesEarnedReason.UnitTest);
        presents.Collect(presents.Milestones[0]);
        stage.Window.Frames(3, seconds: 86400);
        presents.CollectLastChanceReward();
    }

    private static void OpenCalendarDoor()
    {
        using var stage = new PopupStage(hasServer: true);
        var calendar = EventStarter.StartCalendar(stage);
        calendar.ClaimReward(0, calendar.GetRandomReward()!);
    }

    private static void ReachLevelInSecondSession()
    {
        using var time = new TestTime();
        var model = new Model();
        model.StartGame();
        model.StorageController.Save();
        time.Restart(TimeSpan.FromHours(1));
        var game = new Model().StartGame();
        game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(12)), CurrenciesEarnedReason.UnitTest);
        game.XPLevel.EarnLevelUpReward(12, () => { });
    }

    // Accepts the requests to allow notifications and to rate the game.
    private static void AcceptRequests(PopupStage stage)
    {
        var (game, isDone) = (stage.Game, false);
        game.Balance.EarnCurrencies(Currency.XPCurrency(game.XPLevel.GetXpRequiredForLevel(18)), CurrenciesEarnedReason.Unknown);
        game.XPLevel.EarnLevelUpReward(18, () => { });
        game.CurrenciesTrader.SetExpansionUnlocked();
        game.Place("cottage");
        var isCollected = false;
        game.DailyProgressManager.RewardCollectedEvent += () => isCollected = true;
        PlayUntil(() => isCollected, seconds: 1800);
        Accept("notification_permission_request");
        game.WorldMap.ToggleWorldMap(visible: false);
        new RatingRequester(new StorageDictionary(), game, page: "https://harbor.example").OnGameStarted();
        File.WriteAllText(Path.Combine(stage.Window.Application.DataFolder, "Server", "settings.properties"), "adjust_tokens = spring");
        stage.Model.Forever.ForeverRoutineRunner.BeginRoutine(Sync());
        stage.Await(() => isDone);
        Accept("sinple_rating_request");

        // These requests open when the player enters the town, so the player leaves and enters it again and again.
        void Accept(string screen)
        {
            var isRequested = false;
            game.PopupManager.PopupClosedEvent +=
                (request, _) => isRequested |= request is GenericPopupRequest generic && generic.AnalyticsScreenName == screen;
            PlayUntil(() => isRequested, seconds: 60, EnterTown);
        }

        void EnterTown()
        {
            game.IslandsManager.CloseCurrentIsland();
            stage.Window.Frames(2);
            game.IslandsManager.OpenIsland(IslandId.IslandA);
        }

        // Closes all other popups and tutorials that open first.
        void PlayUntil(Func<bool> condition, double seconds, Action? begin = null)
        {
            for (var step = 0; step < 1000 && !condition(); step++)
            {
                begin?.Invoke();
                game.TutorialManager.QuitTutorial();
                game.DialogManager.ActiveDialog?.SkipDialog();
                stage.Window.Frames(2, seconds);
                if (seconds > 60)
                    game.DailyProgressManager.Rewards.First(reward => reward.State is DailyRewardState.Pending)?.Collect();
                stage.Window.Frames(2);
                game.CurrenciesTrader.CurrentOffer?.SetOfferViewed();
                game.CurrenciesTrader.CurrentOffer?.Purchase(earnSource: null);
                if (stage.Popups.TopPopupRequest is not { } top)
                    continue;
                (stage.View.TopPopup as CollectVideoMultipliedRewardPopup)?.CollectButton.Click();
                stage.Window.Frames(1);
                (top as GenericPopupRequest)?.LeftButton?.Action?.Invoke();
                stage.Popups.ClosePopup(top);
            }
            Assert.True(condition());
        }

        System.Collections.IEnumerator Sync()
        {
            yield return game.GameServer.SyncWithServer(game);
            isDone = true;
        }
    }

    private static void Open(PopupStage stage, PopupRequest request)
    {
        stage.Popups.RequestSinglePopup(request);
        stage.Window.Frames(20);
        stage.Popups.CloseAllPopups(instant: true);
        stage.Window.Frames(2);
    }

    /// <summary>Ends each video at once.</summary>
    private sealed class ShortVideos : IVideoPlayer
    {
        public bool IsWatched { get; set; }

        public void Play(VideoSource source, Action<bool> onEnded) => onEnded(IsWatched);
    }
}
