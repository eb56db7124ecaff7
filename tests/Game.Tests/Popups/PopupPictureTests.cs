using Harborside.Game.Ads;
using Harborside.Game.Backend;
using Harborside.Game.Buildings;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.Social;
using Harborside.Game.Tutorial;
using Harborside.Game.UI;
using Harborside.Game.World;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Popups;

public sealed class PopupPictureTests
{
    private static readonly Dictionary<string, Func<PopupStage, PopupRequest>> Requests = new()
    {
        ["language"] = _ => new LanguageSelectPopupRequest(),
        ["support"] = _ => new SupportFormPopupRequest(),
        ["spinner"] = _ => new SpinnerPopupRequest("test", Localization.Key("support_form.hint")),
        ["question"] = stage => new GenericPopupRequest("test")
            .SetTexts(Localization.Key("demolish"), Localization.Key("destroy_building_confirm"))
            .SetIcon(
                stage.Model.Game!.Properties.BuildingPropertiesList.GetBuildingProperties("cottage")!,
                smallIcon: Resources.Pictures["icon-bin"])
            .SetLeftButton(Currency.GoldCurrency(35), null, ButtonStyleType.RectangleLarge_Gold, Localization.Key("demolish"))
            .SetRightCancelButton(),
        ["speedup"] = stage => Tap(stage, stage.Place("hotel", isFinished: false)),
        ["land"] = stage => new BuyExpansionPopupRequest(
            stage.Model.Game!.IslandsManager.Islands[0].ExpansionManager.AllExpansionBlocks.First(block => block.CanPurchase)!),
        ["island"] = _ => new IslandPopupRequest(IslandId.IslandC),
        ["island-behind-land"] = stage => new IslandPopupRequest(
            stage.Game.IslandsManager.Islands[0].GridObjectCollection.FindSpecialBuildings<PortalBuilding>()
                .Single(portal => portal.UnlocksIslandId == IslandId.IslandC)),
        ["island-ready"] = stage => new IslandPopupRequest(FindOpenPortal(stage, IslandId.IslandB)),
        ["island-waiting"] = stage =>
        {
            var island = stage.Model.Game!.IslandsManager.GetIsland(IslandId.IslandB)!;
            stage.Model.Game.Balance.EarnCurrencies(new Currencies(island.TimedPrice), CurrenciesEarnedReason.CheatMenu);
            island.StartUnlocking(island.TimedPrice, instant: false);
            return new IslandPopupRequest(IslandId.IslandB);
        },
        ["shop"] = stage =>
        {
            LevelUp(stage, stage.Game.Properties.Get<ShopProperties>().SurfaceFilterUnlockLevel);
            stage.Game.IslandsManager.OpenIsland(IslandId.IslandA);
            return new ShopPopupRequest(ShopMenuTabs.Residential);
        },
        ["packs"] = _ => new ShopPopupRequest(CurrencyType.Gold),
        ["placing"] = stage => new BuildConfirmPopupRequest(
            stage.Model.Game!.IslandsManager.Islands[0].BuildingBuilder,
            new ShopBuildingBuilderRequest(
                stage.Model.Game.Properties.BuildingPropertiesList.GetBuildingProperties("cornerCafe")!, new ManualBuildingImageData(-1, 0),
                Currency.CashCurrency(80), durationSeconds: 5, allowBuildMore: true),
            moveCameraToTarget: false),
        ["roads"] = stage => new RoadSelectionPopupRequest(new RoadBuilderProcess(
            stage.Model.Game!.IslandsManager.Islands[0], stage.Model.Game.Properties.BuildingPropertiesList.RoadProperties)),
        ["offer"] = stage => new PurchaseBuildingPopupRequest(
            stage.Model.Game!.Properties.BuildingPropertiesList.GetBuildingProperties("cornerCafe")!, new ManualBuildingImageData(-1, 0),
            BuildingObtainSource.ShopCash, buildingSaleEvent: null, allowPurchasing: true),
        ["info"] = stage => new InfoBuildingPopupRequest(
            new BuildingReward(stage.Game.Properties.BuildingPropertiesList.GetBuildingProperties("lighthouse")!), BuildingObtainSource.Chest),
        ["building"] = stage => Tap(stage, stage.Place("nearlyEverything")),
        ["conversions"] = stage => new UpgradeBuildingPopupRequest(stage.PlaceBank()),
        ["conversion"] = stage =>
        {
            var bank = stage.PlaceBank();
            stage.Game.Balance.EarnCurrencies(Currency.CashCurrency(10000), CurrenciesEarnedReason.Unknown);
            bank.StartCurrencyConversion(stage.Game.CurrencyConversionManager.AvailableConversions[1]);
            return new UpgradeBuildingPopupRequest(bank);
        },
        ["reward"] = stage => Announce(new Reward(
            new Currencies(Currency.CashCurrency(500), Currency.GoldCurrency(25)),
            stage.Model.Game!.Properties.BuildingPropertiesList.GetAllBuildingProperties(["flowerBed", "flowerBed", "fountain"]),
            [RoadType.Path])),
        ["gift"] = _ => Announce(new Reward(new Currency(CurrencyType.FriendPoint, 10))),
        ["levelup"] = stage => new LevelUpPopupRequest(stage.Game.XPLevel, stage.Game.XPLevel.GetLevelProperties(5)!),
        ["warehouse"] = stage =>
        {
            var (warehouse, buildings) = (stage.Model.Game!.BuildingWarehouseManager, stage.Model.Game.Properties.BuildingPropertiesList);
            foreach (var key in new[] { "flowerBed", "flowerBed", "bakery", "lighthouse", "fountain" })
                warehouse.SaveBuilding(buildings.GetBuildingProperties(key)!, -1, 0, isNew: true, BuildingObtainSource.Gift, earnSource: null);
            return new BuildingWarehousePopupRequest();
        },
        ["crane"] = stage => stage.AskForCrane("opera", _ => { }),
        ["crane-offer"] = stage =>
        {
            stage.OfferCrane();
            return new CraneOfferPopupRequest(stage.Game.Get<CraneOfferManager>().CraneOffer!);
        },
        ["settings"] = _ => new SettingsPopupRequest(),
        ["settings-community"] = _ => new SettingsPopupRequest(SettingsTabs.Community),
        ["settings-more-games"] = _ => new SettingsPopupRequest(SettingsTabs.MoreGames),
        ["about"] = _ => new AboutUsPopupRequest(),
        ["gift-code"] = _ => new GiftCodePopupRequest(),
        ["daily"] = stage =>
        {
            stage.Game.XPLevel.EarnLevelUpReward(LevelUp(stage, stage.Game.Properties.Get<DailyProgressManagerProperties>().UnlockLevel), () => { });
            stage.Popups.CloseAllPopups(instant: true);
            return new DailyProgressPopupRequest();
        },
        ["doubling"] = stage => new CollectVideoMultipliedRewardPopupRequest(
            new VideoMultipliedReward(
                stage.Game.VideoAdsManager, Currency.GoldCurrency(10), 2, VideoSource.DoubleDailyReward, stage.Game.XPLevel),
            onCollect: null,
            PopupDismissableType.None),
        ["film"] = _ => new FilmPopupRequest(_ => { }),
        ["extra"] = stage => new RewardedInterstitialPopupRequest(
            stage.Game.RewardedInterstitialAdsManager, new Currencies(Currency.CashCurrency(1200)), VideoSource.LevelUp,
            Localization.Key("reward_congratulations"), Localization.Key("increase_reward_watch_ad"), _ => { }),
        ["photo"] = stage => new PhotoModePopupRequest(stage.Look.Root.GetInChildren<PhotoModeView>().First()),
        ["message"] = _ => new CharacterWithMessagePopupRequest(
            Localization.Key("almost_there_dots"), Localization.Key("returningRewards.unlockExpansion"), CharacterType.CurrencyTrader,
            mirrorCharacter: true),
        ["trader"] = stage => new CurrenciesTraderPopupRequest(new CurrenciesTraderOffer(
            new CurrenciesTraderOfferCurrencies(
                new Currencies([Currency.CashCurrency(300), new Currency(CurrencyType.SilverKey, 200)]),
                new Currencies(Currency.GoldCurrency(12))),
            AntiCheatDateTime.UtcNow.AddHours(5),
            stage.Game.Balance)),
        ["more-cash"] = stage =>
        {
            stage.Game.Balance.EarnCurrencies(Currency.GoldCurrency(100), CurrenciesEarnedReason.Unknown);
            return new MoreCashGoldPopupRequest(new Currencies(Currency.CashCurrency(4000)), maxGoldPrice: 20, static _ => { }, static () => true);
        },
        ["more-gold"] = _ => new MoreCashGoldPopupRequest(new Currencies(Currency.GoldCurrency(4000)), 0, static _ => { }, static () => true),
        ["link-device"] = _ => new LinkDevicePopupRequest(),
        ["sign-in"] = _ => new TavrinUserPassLoginPopupRequest(),
        ["login"] = _ => new LoginPopupRequest(Localization.Key("social_sign_in_text"), new SocialPopupRequest(SocialPopupTab.Friends)),
        ["link-code"] = _ => new LinkGetCodePopupRequest
        {
            LinkCode = new AccountLinkingCode { Code = "KETTLE42", ExpirationUTCSeconds = new DateTimeOffset(AntiCheatDateTime.UtcNow).ToUnixTimeSeconds() + 600 },
        },
        ["use-code"] = _ => new LinkUseCodePopupRequest(),
        ["town-drawer"] = _ => new TownDrawerPopupRequest([.. Enumerable.Range(7, 3).Select(level => new TavrinCloudSaveData
        {
            PlayerLevel = level, PushedTimeStampMillis = 1_760_000_000_000 + (level * 100_000_000L),
        })]),
        ["two-towns"] = stage =>
        {
            stage.Model.StorageController.Save();
            var town = StorageController.StorageToString(stage.Model.StorageController.GetSavedCloudStorage()());
            return new CloudStorageConflictPopupRequest
            {
                LocalAction = (_, _) => { },
                RemoteAction = (_, _) => { },
                UTCSaveTime = AntiCheatDateTime.UtcNow,
                RemoteGameState = new TavrinCloudSaveData
                {
                    PlayerLevel = 24,
                    PushedTimeStampMillis = 1_760_000_000_000,
                    GamePayloadBase64 = TavrinStringCompression.Pack(town),
                },
            };
        },
        ["chest"] = stage =>
        {
            stage.Game.Balance.EarnCurrencies(new Currency(CurrencyType.DiamondTreasureChest, 1), CurrenciesEarnedReason.UnitTest);
            var request = stage.Popups.TopPopupRequest!;
            stage.Popups.ClosePopup(request, instant: true);
            return request;
        },
        ["cash"] = _ => new ShopPopupRequest(ShopMenuTabs.Cash),
        ["chests"] = _ => new ShopPopupRequest(ShopMenuTabs.Chests),
        ["chest-contents"] = stage =>
            new TreasureChestContentsPopupRequest(stage.Game.Get<TreasureChestManager>().GetTreasureChest(TreasureChestType.Diamond)!),
        ["friends"] = _ => new SocialPopupRequest(SocialPopupTab.Friends),
        ["friends-inbox"] = _ => new SocialPopupRequest(SocialPopupTab.Inbox),
        ["profile"] = _ => new ProfilePopupRequest(new ProfileData(new TavrinGameProfile { UserId = "wilma", DisplayName = "Wilma Oats", PlayerLevel = 42 })),
        ["friend-suggestions"] = _ => new FriendSuggestionPopupRequest(),
        ["add-friend"] = _ => new AddFriendPopupRequest(),
        ["friend-rewards-info"] = _ => new FriendPointRewardsInfoPopupRequest(),
        ["friend-rewards"] = stage =>
        {
            stage.Game.Balance.EarnCurrencies(new Currencies(new Currency(CurrencyType.FriendPoint, 45)), CurrenciesEarnedReason.NewFriend);
            return new SocialPopupRequest(SocialPopupTab.Rewards);
        },
        ["friend-buildings"] = stage => new FriendBuildingRewardPopupRequest(
            Friend.CreateDummyFriendModel(),
            new VideoMultipliedReward(
                stage.Game.Ads.VideoAds1Manager, new Currency(CurrencyType.FriendPoint, 8), 2, VideoSource.DoubleFriendBuildingReward, stage.Game.XPLevel)),
        ["remove-friend"] = _ => new RemoveFriendPopupRequest(Friend.CreateDummyFriendModel(), () => { }),
        ["avatar"] = _ => new SelectAvatarPopupRequest(),
        ["rankings-info"] = _ => new LeaderboardInfoPopupRequest(),
        ["emergency"] = _ => new FriendEmergenciesIntroPopupRequest(
            new FriendEmergencyIntro(null, "burning_buildings_title", "burning_buildings_intro_walk", "burning_buildings_tutorial", "flame", "bucket"),
            Friend.CreateDummyFriendModel(),
            () => { }),
        ["emergency-stranger"] = _ => CreateThanks(new Friend(new TavrinGameFriend { DisplayName = "Honest Harg", FriendStatus = EGameFriendStatus.None })),
        ["emergency-friend"] = _ => CreateThanks(Friend.CreateDummyFriendModel()),
        ["wheel"] = _ => new WheelOfFortunePopupRequest(),
        ["packs"] = _ => new ShopPopupRequest(ShopMenuTabs.BuildingPacks),
        ["pack-village"] = stage => CreatePackRequest(stage, BuildingPackType.FrostyVillagePack),
        ["pack-fair"] = stage => CreatePackRequest(stage, BuildingPackType.FrostyFairPack),
        ["pack-shipwreck"] = stage => CreatePackRequest(stage, BuildingPackType.PirateShipwreckPack),
        ["pack-all"] = stage => new BuildingPacksPopupRequest(stage.Game.Get<BuildingPackManager>().AvailableBuildingPacks),
        ["key-deals"] = _ => new KeyDealsPopupRequest(),
        ["key-deal"] = stage => new KeyDealBuildingPopupRequest(stage.Game.Get<KeyDealsManager>().KeyDeals[0]),
        ["starter-pack"] = stage => new StarterPackPopupRequest(
            new StarterPack(stage.Game.Properties.Get<StarterPacksProperties>().All[0], stage.Game.Get<IAPStore>().Catalog)),
        ["one-time-building"] = stage =>
        {
            var offer = stage.Game.Get<OneTimeOfferManager>().BuildingOffer;
            Assert.Contains(Enumerable.Range(stage.Game.XPLevel.Level, 20), offer.CanDealBeOffered);
            return new OneTimeOfferPopupRequest(offer);
        },
        ["one-time-chest"] = stage =>
        {
            var offer = stage.Game.Get<OneTimeOfferManager>().TreasureChestOffer;
            Assert.Contains(Enumerable.Range(stage.Game.XPLevel.Level, 20), offer.CanDealBeOffered);
            return new OneTimeOfferPopupRequest(offer);
        },
        ["error"] = _ => GenericPopupRequest.TavrinErrorPopup(),
    };

    private static readonly (string, int, int)[] Sizes = [("wide", 1920, 1080), ("43", 1024, 768), ("small", 854, 480), ("low", 1280, 400)];

    public static TheoryData<string> Names => [.. Requests.Keys];

    [Theory]
    [MemberData(nameof(Names))]
    public void Every_popup_fits_into_every_window_in_every_language(string name)
    {
        foreach (var (size, width, height) in Sizes)
        {
            using var stage = new PopupStage(width, height);
            stage.Popups.RequestSinglePopup(Requests[name](stage));

            // Some popups show their buttons one by one.
            stage.Look.Frames(20, seconds: 0.1);
            foreach (var culture in Localization.AvailableCultures)
            {
                Localization.CurrentCulture = culture;
                stage.Look.Show($"{name}-{size}-{culture.Identifier}");
                stage.AssertFits();
            }
        }
    }

    /// <summary>The portal to an island, after all land was unlocked.</summary>
    private static PortalBuilding FindOpenPortal(PopupStage stage, IslandId to)
    {
        var home = stage.Model.Game!.IslandsManager.Islands[0];
        var portal = home.GridObjectCollection.FindSpecialBuildings<PortalBuilding>().Single(portal => portal.UnlocksIslandId == to);
        foreach (var block in home.ExpansionManager.AllExpansionBlocks)
            block?.TryPurchase(Currency.Invalid);
        return portal;
    }

    private static int LevelUp(PopupStage stage, int level)
    {
        var xp = stage.Game.XPLevel.GetXpRequiredForLevel(level);
        stage.Game.Balance.EarnCurrencies(Currency.XPCurrency(xp), CurrenciesEarnedReason.Unknown);
        return level;
    }

    /// <summary>The request that a click on the building sends.</summary>
    private static PopupRequest Tap(PopupStage stage, IBuilding building)
    {
        building.OnPressed();
        var request = stage.Popups.TopPopupRequest!;
        stage.Popups.ClosePopup(request, instant: true);
        return request;
    }

    private static ReceiveRewardPopupRequest Announce(Reward reward) => new(reward, CurrenciesEarnedReason.TutorialGift, BuildingObtainSource.Tutorial);

    private static FriendEmergenciesOutroPopupRequest CreateThanks(Friend friend) => new(
        new FriendEmergencyOutro("pause-friendly", "burning_buildings_partial", "burning_buildings_partial_text"),
        isSuccess: true,
        friend,
        new Currencies(new Currency(CurrencyType.FriendPoint, 12)),
        new Currencies(new Currency(CurrencyType.FriendPoint, 8)),
        () => { });

    private static BuildingPacksPopupRequest CreatePackRequest(PopupStage stage, BuildingPackType type) =>
        new([stage.Game.Get<BuildingPackManager>().AvailableBuildingPacks.First(pack => pack.BuildingPackType == type)!]);
}
