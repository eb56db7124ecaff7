using Harborside.Game.Ads;
using Harborside.Game.Backend;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Promotion;
using Harborside.Game.Quests;
using Harborside.Game.Shop;
using Harborside.Game.UI;
using Harborside.Game.World;
using AdType = Harborside.Game.Backend.AdType;

namespace Harborside.Game.Tests.Popups;

/// <summary>
/// A request for each popup, with a game in which the popup has much to show. The key names the pictures.
/// </summary>
internal static class PopupExamples
{
    private static readonly Dictionary<string, Func<PopupStage, PopupRequest>> Examples = new()
    {
        ["language"] = Of(_ => new LanguageSelectPopupRequest()),
        ["support"] = Of(_ => new SupportFormPopupRequest()),
        ["spinner"] = Of(_ => new SpinnerPopupRequest("test", Localization.Key("support_form.hint"))),
        ["question"] = Of(stage => new GenericPopupRequest("test")
            .SetTexts(Localization.Key("demolish"), Localization.Key("destroy_building_confirm"))
            .SetIcon(
                stage.Model.Game!.Properties.BuildingPropertiesList.GetBuildingProperties("cottage")!, new ManualBuildingImageData(-1, 0),
                Resources.Pictures["icon-bin"])
            .SetLeftButton(Currency.GoldCurrency(35), null, ButtonStyleType.RectangleLarge_Gold, Localization.Key("demolish"))
            .SetRightCancelButton()),
        ["speedup"] = Of(stage => Tap<SpeedupPopupRequest>(stage, stage.Place("hotel", isFinished: false))),
        ["land"] = Of(stage => new BuyExpansionPopupRequest(
            stage.Model.Game!.IslandsManager.Islands[0].ExpansionManager.AllExpansionBlocks.First(block => block.CanPurchase)!)),
        ["island"] = Of(_ => new IslandPopupRequest(IslandId.IslandC)),
        ["island-behind-land"] = Of(stage => new IslandPopupRequest(
            stage.Game.IslandsManager.Islands[0].GridObjectCollection.FindSpecialBuildings<PortalBuilding>()
                .Single(portal => portal.UnlocksIslandId == IslandId.IslandC))),
        ["island-ready"] = Of(stage => new IslandPopupRequest(FindOpenPortal(stage, IslandId.IslandB))),
        ["island-waiting"] = Of(stage =>
        {
            var island = stage.Model.Game!.IslandsManager.GetIsland(IslandId.IslandB)!;
            stage.Model.Game.Balance.EarnCurrencies(new Currencies(island.SaleTimedPrice), CurrenciesEarnedReason.CheatMenu);
            island.StartUnlocking(island.SaleTimedPrice, instant: false);
            return new IslandPopupRequest(IslandId.IslandB);
        }),
        ["shop"] = Of(stage =>
        {
            LevelUp(stage, stage.Game.Properties.ShopProperties.SurfaceFilterUnlockLevel);
            stage.Game.IslandsManager.OpenIsland(IslandId.IslandA);
            return new ShopPopupRequest(ShopMenuTabs.Residential);
        }),
        ["packs"] = Of(_ => new ShopPopupRequest(CurrencyType.Gold)),
        ["placing"] = Of(stage => new BuildConfirmPopupRequest(
            stage.Model.Game!.IslandsManager.Islands[0].BuildingBuilder,
            new ShopBuildingBuilderRequest(
                stage.Model.Game.Properties.BuildingPropertiesList.GetBuildingProperties("cornerCafe")!, new ManualBuildingImageData(-1, 0),
                Currency.CashCurrency(80), durationSeconds: 5, allowBuildMore: true),
            moveCameraToTarget: false)),
        ["roads"] = Of(stage => new RoadSelectionPopupRequest(new RoadBuilderProcess(
            stage.Model.Game!.IslandsManager.Islands[0], stage.Model.Game.Properties.BuildingPropertiesList.RoadProperties))),
        ["offer"] = Of(stage => new PurchaseBuildingPopupRequest(
            stage.Model.Game!.Properties.BuildingPropertiesList.GetBuildingProperties("cornerCafe")!, new ManualBuildingImageData(-1, 0),
            BuildingObtainSource.ShopCash)),
        ["info"] = Of(stage => new InfoBuildingPopupRequest(
            new BuildingReward(stage.Game.Properties.BuildingPropertiesList.GetBuildingProperties("lighthouse")!), BuildingObtainSource.Chest)),
        ["building"] = Of(stage => Tap<UpgradeBuildingPopupRequest>(stage, stage.Place("nearlyEverything"))),
        ["conversions"] = Of(stage => new UpgradeBuildingPopupRequest(stage.PlaceBank())),
        ["conversion"] = Of(stage =>
        {
            var bank = stage.PlaceBank();
            stage.Game.Balance.EarnCurrencies(Currency.CashCurrency(10000), CurrenciesEarnedReason.Unknown);
            bank.StartCurrencyConversion(stage.Game.CurrencyConversionManager.AvailableConversions[1]);
            return new UpgradeBuildingPopupRequest(bank);
        }),
        ["reward"] = Of(stage => Announce(new Reward(
            new Currencies(Currency.CashCurrency(500), Currency.GoldCurrency(25)),
            stage.Model.Game!.Properties.BuildingPropertiesList.GetAllBuildingProperties(["flowerBed", "flowerBed", "fountain"]),
            [RoadType.Path]))),
        ["gift"] = Of(_ => Announce(new Reward(new Currency(CurrencyType.FriendPoint, 10)))),
        ["levelup"] = Of(stage => new LevelUpPopupRequest(stage.Game.XPLevel, stage.Game.XPLevel.GetLevelProperties(5)!)),
        ["warehouse"] = Of(stage =>
        {
            var (warehouse, buildings) = (stage.Model.Game!.BuildingWarehouseManager, stage.Model.Game.Properties.BuildingPropertiesList);
            foreach (var key in new[] { "flowerBed", "flowerBed", "bakery", "lighthouse", "fountain" })
                warehouse.SaveBuilding(buildings.GetBuildingProperties(key)!, -1, 0, isNew: true, BuildingObtainSource.Gift, earnSource: null);
            return new BuildingWarehousePopupRequest();
        }),
        ["crane"] = Of(stage => stage.CreateCraneRequest("opera", _ => { })),
        ["crane-offer"] = Of(stage =>
        {
            stage.OfferCrane();
            return new CraneOfferPopupRequest(stage.Game.CraneOfferManager.CraneOffer!);
        }),
        ["settings"] = Of(_ => new SettingsPopupRequest()),
        ["settings-community"] = Of(_ => new SettingsPopupRequest(SettingsTabs.Community)),
        ["about"] = Of(_ => new AboutUsPopupRequest()),
        ["gift-code"] = Of(_ => new GiftCodePopupRequest()),
        ["daily"] = Of(stage =>
        {
            stage.Game.XPLevel.EarnLevelUpReward(LevelUp(stage, stage.Game.Properties.DailyProgressManagerProperties.UnlockLevel), () => { });
            stage.Popups.CloseAllPopups(instant: true);
            return new DailyProgressPopupRequest();
        }),
        ["quests"] = Of(stage =>
        {
            stage.Place("cottage");
            return new DailyQuestsPopupRequest();
        }),
        ["quests-ongoing"] = Of(stage =>
        {
            stage.Game.GameStats.WalkerBalloonTapped(WalkerType.Car);
            return new OngoingQuestsPopupRequest();
        }),
        ["doubling"] = Of(stage => new CollectVideoMultipliedRewardPopupRequest(
            new VideoMultipliedReward(
                stage.Game.VideoAdsManager, Currency.GoldCurrency(10), 2, VideoSource.DoubleDailyReward, stage.Game.XPLevel),
            onCollect: null,
            PopupDismissableType.None)),
        ["film"] = Of(_ => new VideoPopupRequest(_ => { })),
        ["extra"] = Of(stage => new RewardedInterstitialPopupRequest(
            stage.Game.RewardedInterstitialAdsManager, new Currencies(Currency.CashCurrency(1_500_000)), VideoSource.LevelUp,
            Localization.Key("reward_congratulations"), Localization.Key("increase_reward_watch_ad"), _ => { })),
        ["photo"] = Of(stage => new PhotoModePopupRequest(stage.Window.Root.GetInChildren<PhotoModeView>().First())),
        ["message"] = Of(_ => new CharacterWithMessagePopupRequest(
            Localization.Key("almost_there_dots"), Localization.Key("returningRewards.unlockExpansion"), CharacterType.CurrencyTrader,
            mirrorCharacter: true)),
        ["trader"] = Of(stage => new CurrenciesTraderPopupRequest(new CurrenciesTraderOffer(
            new CurrenciesTraderOfferCurrencies(
                new Currencies([Currency.CashCurrency(300), Currency.SilverKeyCurrency(200)]),
                new Currencies(Currency.GoldCurrency(12))),
            AntiCheatDateTime.UtcNow.AddHours(5),
            stage.Game.Balance))),
        ["more-cash"] = Of(stage =>
        {
            stage.Game.Balance.EarnCurrencies(Currency.GoldCurrency(100), CurrenciesEarnedReason.Unknown);
            return new MoreCashGoldPopupRequest(new Currencies(Currency.CashCurrency(4000)), maxGoldPrice: 20, static _ => { }, static () => true);
        }),
        ["more-gold"] = Of(_ => new MoreCashGoldPopupRequest(new Currencies(Currency.GoldCurrency(4000)), 0, static _ => { }, static () => true)),
        ["chest"] = Of(stage =>
        {
            stage.Game.Balance.EarnCurrencies(new Currency(CurrencyType.DiamondTreasureChest, 1), CurrenciesEarnedReason.UnitTest);
            var request = Assert.IsType<TreasureChestPopupRequest>(stage.Popups.TopPopupRequest);
            stage.Popups.ClosePopup(request, instant: true);
            return request;
        }),
        ["error"] = Of(_ => GenericPopupRequest.TavrinErrorPopup()),
        ["other-game"] = Of(_ =>
        {
            var game = new AdGame(Id: 1, MaxViews: 0, "Hen House", "hens", "https://hens.example");
            var ad = new Ad(Id: 2, AdType.Interstitial, game, Weight: 1, MaxViews: 0, Asset: "", "hens.png");
            var picture = Resources.Pictures["iceRink"];
            return new CrossPromoPopupRequest(
                new CrossPromoAd(ad, campaign: null, picture, new CrossPromoStatistics(new SaveObject()), "harborside"), () => { });
        }),
    };

    public static IReadOnlyDictionary<string, Func<PopupStage, PopupRequest>> All { get; } =
        Examples.Concat(FeaturePopupExamples.All).Concat(ServerPopupExamples.All).ToDictionary();

    /// <summary>Opens the popup in a new game.</summary>
    public static PopupStage Show(string name, int width, int height)
    {
        var stage = new PopupStage(width, height, hasServer: ServerPopupExamples.All.ContainsKey(name));
        stage.Popups.RequestSinglePopup(All[name](stage));

        // Some popups show their buttons one by one.
        stage.Window.Frames(20, seconds: 0.1);
        return stage;
    }

    /// <summary>Keeps the type of the request as the return type of the delegate, so that tests can list the types without a game.</summary>
    public static Func<PopupStage, PopupRequest> Of<T>(Func<PopupStage, T> create)
        where T : PopupRequest => create;

    /// <summary>The portal to an island, after all land was unlocked.</summary>
    private static PortalBuilding FindOpenPortal(PopupStage stage, IslandId to)
    {
        var home = stage.Model.Game!.IslandsManager.Islands[0];
        var portal = home.GridObjectCollection.FindSpecialBuildings<PortalBuilding>().Single(portal => portal.UnlocksIslandId == to);
        foreach (var block in home.ExpansionManager.AllExpansionBlocks)
            block?.TryPurchase(Currency.Invalid);
        return portal;
    }

    public static int LevelUp(PopupStage stage, int level)
    {
        var xp = stage.Game.XPLevel.GetXpRequiredForLevel(level);
        stage.Game.Balance.EarnCurrencies(Currency.XPCurrency(xp), CurrenciesEarnedReason.Unknown);
        return level;
    }

    /// <summary>The request that a click on the building sends.</summary>
    private static T Tap<T>(PopupStage stage, IBuilding building)
        where T : PopupRequest
    {
        building.OnPressed();
        var request = Assert.IsType<T>(stage.Popups.TopPopupRequest);
        stage.Popups.ClosePopup(request, instant: true);
        return request;
    }

    private static ReceiveRewardPopupRequest Announce(Reward reward) => new(reward, CurrenciesEarnedReason.TutorialGift, BuildingObtainSource.Tutorial);
}
