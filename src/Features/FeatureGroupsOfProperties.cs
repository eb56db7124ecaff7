using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;
using Harborside.Game.Quests;
using Harborside.Game.Shop;
using Harborside.Game.Social;
using Harborside.Game.Tutorial;

namespace Harborside.Game;

/// <summary>The groups of game data that the features read. A new feature can do without a line here: <see cref="Properties.Get{T}"/>.</summary>
public static class FeatureGroupsOfProperties
{
    extension(Properties properties)
    {
        public AdventCalendarEventLocalProperties AdventCalendarEventLocalProperties => properties.Get<AdventCalendarEventLocalProperties>();

        public AdventCalendarEventTriggerProperties AdventCalendarEventTriggerProperties => properties.Get<AdventCalendarEventTriggerProperties>();

        public IReadOnlyList<StarterPackProperties> AllStarterPackProperties => properties.Get<StarterPacksProperties>().All;

        public AvatarsProperties AvatarsProperties => properties.Get<AvatarsProperties>();

        public BuildingPackManagerProperties BuildingPackManagerProperties => properties.Get<BuildingPackManagerProperties>();

        public BuildingPreviewBadgeProperties BuildingPreviewBadgeProperties => properties.Get<BuildingPreviewBadgeProperties>();

        public IReadOnlyList<CurrencyIapProperties> CashIapsProperties => properties.Get<CurrencyIapsProperties>().Cash;

        public CraneOfferManagerProperties CraneOfferManagerProperties => properties.Get<CraneOfferManagerProperties>();

        public CranesProperties CranesProperties => properties.Get<CranesProperties>();

        public FriendEmergenciesProperties FriendEmergenciesProperties => properties.Get<FriendEmergenciesProperties>();

        public FriendPointRewardsProperties FriendPointRewardsProperties => properties.Get<FriendPointRewardsProperties>();

        public FriendsProperties FriendsProperties => properties.Get<FriendsProperties>();

        public GiftsProperties GiftsProperties => properties.Get<GiftsProperties>();

        public IReadOnlyList<CurrencyIapProperties> GoldIapsProperties => properties.Get<CurrencyIapsProperties>().Gold;

        public IapFramesProperties IapFramesProperties => properties.Get<IapFramesProperties>();

        public KeyDealsProperties KeyDealsProperties => properties.Get<KeyDealsProperties>();

        public MultiCurrencyIAPSaleEventTriggerProperties MultiCurrencyIAPSaleEventTriggerProperties =>
            properties.Get<MultiCurrencyIAPSaleEventTriggerProperties>();

        public OneTimeOfferProperties OneTimeOfferProperties => properties.Get<OneTimeOfferProperties>();

        public PreOrderRewardProperties PreOrderRewardProperties => properties.Get<PreOrderRewardProperties>();

        public QuestsManagerProperties QuestsManagerProperties => properties.Get<QuestsManagerProperties>();

        public ShopProperties ShopProperties => properties.Get<ShopProperties>();

        public TreasureChestManagerProperties TreasureChestManagerProperties => properties.Get<TreasureChestManagerProperties>();

        public TutorialManagerProperties TutorialManagerProperties => properties.Get<TutorialManagerProperties>();

        public WheelOfFortuneProperties WheelOfFortuneProperties => properties.Get<WheelOfFortuneProperties>();
    }
}
