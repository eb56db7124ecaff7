using Harborside.Game.Ads;
using Harborside.Game.Backend;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.Social;
using Harborside.Game.UI;
using Harborside.Protocol;

namespace Harborside.Game.Tests.Popups;

/// <summary>Requests for the popups of accounts, of the shop and of the social features. <see cref="PopupExamples"/> has all others.</summary>
internal static class FeaturePopupExamples
{
    public static readonly IReadOnlyDictionary<string, Func<PopupStage, PopupRequest>> All = new Dictionary<string, Func<PopupStage, PopupRequest>>
    {
        ["cash"] = Of(_ => new ShopPopupRequest(ShopMenuTabs.Cash)),
        ["chests"] = Of(_ => new ShopPopupRequest(ShopMenuTabs.Chests)),
        ["chest-contents"] = Of(stage =>
            new TreasureChestContentsPopupRequest(stage.Game.TreasureChestManager.GetTreasureChest(TreasureChestType.Diamond)!)),
        ["friends"] = Of(_ => new SocialPopupRequest(SocialPopupTab.Friends)),
        ["friends-inbox"] = Of(_ => new SocialPopupRequest(SocialPopupTab.Inbox)),
        ["profile"] =
            Of(_ => new ProfilePopupRequest(new ProfileData(new TavrinGameProfile { UserId = "wilma", DisplayName = "Wilma Oats", PlayerLevel = 42 }))),
        ["friend-rewards-info"] = Of(_ => new FriendPointRewardsInfoPopupRequest()),
        ["friend-rewards"] = Of(stage =>
        {
            stage.Game.Balance.EarnCurrencies(new Currencies(new Currency(CurrencyType.FriendPoint, 45)), CurrenciesEarnedReason.NewFriend);
            return new SocialPopupRequest(SocialPopupTab.Rewards);
        }),
        ["friend-buildings"] = Of(stage => new FriendBuildingRewardPopupRequest(
            Friend.CreateDummyFriendModel(),
            new VideoMultipliedReward(
                stage.Game.Ads.VideoAds1Manager, new Currency(CurrencyType.FriendPoint, 8), 2, VideoSource.DoubleFriendBuildingReward, stage.Game.XPLevel))),
        ["remove-friend"] = Of(_ => new RemoveFriendPopupRequest(new ProfileData(Friend.DummyProfile), Friend.CreateDummyFriendModel(), () => { })),
        ["avatar"] = Of(_ => new SelectAvatarPopupRequest()),
        ["rankings-info"] = Of(_ => new LeaderboardInfoPopupRequest()),
        ["emergency"] = Of(_ => new FriendEmergenciesIntroPopupRequest(
            FriendEmergenciesDialogType.BurningBuildingsIntro,
            FriendEmergenciesDialogType.BurningBuildingsTutorial,
            Friend.CreateDummyFriendModel(),
            () => { })),
        ["emergency-stranger"] = Of(_ => CreateThanks(new Friend(new TavrinGameFriend { DisplayName = "Honest Harg", FriendStatus = EGameFriendStatus.None }))),
        ["emergency-friend"] = Of(_ => CreateThanks(Friend.CreateDummyFriendModel())),
        ["wheel"] = Of(_ => new WheelOfFortunePopupRequest()),
        ["pack-cards"] = Of(_ => new ShopPopupRequest(ShopMenuTabs.BuildingPacks)),
        ["pack-village"] = Of(stage => CreatePackRequest(stage, BuildingPackType.FrostyVillagePack)),
        ["pack-fair"] = Of(stage => CreatePackRequest(stage, BuildingPackType.FrostyFairPack)),
        ["pack-shipwreck"] = Of(stage => CreatePackRequest(stage, BuildingPackType.PirateShipwreckPack)),
        ["pack-all"] = Of(stage => new BuildingPacksPopupRequest(stage.Game.BuildingPackManager.AvailableBuildingPacks)),
        ["key-deals"] = Of(_ => new KeyDealsPopupRequest()),
        ["key-deal"] = Of(stage => new KeyDealBuildingPopupRequest(stage.Game.KeyDealsManager.KeyDeals[0])),
        ["starter-pack"] = Of(stage => new StarterPackPopupRequest(
            new StarterPack(stage.Game.Properties.AllStarterPackProperties[0], stage.Game))),
        ["one-time-building"] = Of(stage =>
        {
            var offer = stage.Game.OneTimeOfferManager.BuildingOffer;
            Assert.Contains(Enumerable.Range(stage.Game.XPLevel.Level, 20), offer.CanDealBeOffered);
            return new OneTimeOfferPopupRequest(offer);
        }),
        ["one-time-chest"] = Of(stage =>
        {
            var offer = stage.Game.OneTimeOfferManager.TreasureChestOffer;
            Assert.Contains(Enumerable.Range(stage.Game.XPLevel.Level, 20), offer.CanDealBeOffered);
            return new OneTimeOfferPopupRequest(offer);
        }),
        ["newsletter"] = Of(_ => new NewsletterPopupRequest()),
        ["sign-in"] = Of(_ => new TavrinUserPassLoginPopupRequest()),
        ["login"] = Of(_ => new LoginPopupRequest(Localization.Key("social_sign_in_text"), new SocialPopupRequest(SocialPopupTab.Friends))),
        ["link-code"] = Of(_ => new LinkGetCodePopupRequest
        {
            LinkCode = new AccountLinkingCode
            {
                Code = "KETTLE42",
                ExpirationUTCSeconds = new DateTimeOffset(AntiCheatDateTime.UtcNow).ToUnixTimeSeconds() + 600,
            },
        }),
        ["use-code"] = Of(_ => new LinkUseCodePopupRequest()),
        ["two-towns"] = Of(_ => new CloudStorageConflictPopupRequest
        {
            LocalAction = _ => { },
            RemoteAction = _ => { },
            UTCSaveTime = AntiCheatDateTime.UtcNow,
            RemoteGameState = new CloudGameState(
                new TavrinCloudSaveData { DisplayName = "Wilma", PlayerLevel = 24, PushedTimeStampMillis = 1_760_000_000_000 }),
        }),
    };

    private static Func<PopupStage, PopupRequest> Of<T>(Func<PopupStage, T> create)
        where T : PopupRequest => PopupExamples.Of(create);

    private static FriendEmergenciesOutroDialogRequest CreateThanks(Friend friend) => new(
        FriendEmergenciesDialogType.CatchingCrooksSuccess,
        isSuccess: true,
        isPartial: false,
        friend,
        new Currencies(new Currency(CurrencyType.FriendPoint, 12)),
        new Currencies(new Currency(CurrencyType.FriendPoint, 8)),
        () => { });

    private static BuildingPacksPopupRequest CreatePackRequest(PopupStage stage, BuildingPackType type) =>
        new([stage.Game.BuildingPackManager.AvailableBuildingPacks.First(pack => pack.BuildingPackType == type)!]);
}
