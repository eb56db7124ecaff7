using Harborside.Game.Persistence;

namespace Harborside.Game.Shop;

/// <summary>The managers and groups of game data for the shop.</summary>
public static class ShopOfGame
{
    extension(Game game)
    {
        public BuildingPackManager BuildingPackManager => game.Get<BuildingPackManager>();

        public CraneOfferManager CraneOfferManager => game.Get<CraneOfferManager>();

        public KeyDealsManager KeyDealsManager => game.Get<KeyDealsManager>();

        public OneTimeOfferManager OneTimeOfferManager => game.Get<OneTimeOfferManager>();

        public PreOrderRewardDistributor PreOrderRewardDistributor => game.Get<PreOrderRewardDistributor>();

        public ShopManager ShopManager => game.Get<ShopManager>();

        public StarterPackManager StarterPackManager => game.Get<StarterPackManager>();
    }

    extension(Properties properties)
    {
        public IReadOnlyList<StarterPackProperties> AllStarterPackProperties => properties.Get<StarterPacksProperties>().All;

        public BuildingPackManagerProperties BuildingPackManagerProperties => properties.Get<BuildingPackManagerProperties>();

        public BuildingPreviewBadgeProperties BuildingPreviewBadgeProperties => properties.Get<BuildingPreviewBadgeProperties>();

        public IReadOnlyList<CurrencyIapProperties> CashIapsProperties => properties.Get<CurrencyIapsProperties>().Cash;

        public CraneOfferManagerProperties CraneOfferManagerProperties => properties.Get<CraneOfferManagerProperties>();

        public CranesProperties CranesProperties => properties.Get<CranesProperties>();

        public IReadOnlyList<CurrencyIapProperties> GoldIapsProperties => properties.Get<CurrencyIapsProperties>().Gold;

        public IapFramesProperties IapFramesProperties => properties.Get<IapFramesProperties>();

        public KeyDealsProperties KeyDealsProperties => properties.Get<KeyDealsProperties>();

        public OneTimeOfferProperties OneTimeOfferProperties => properties.Get<OneTimeOfferProperties>();

        public PreOrderRewardProperties PreOrderRewardProperties => properties.Get<PreOrderRewardProperties>();

        public ShopProperties ShopProperties => properties.Get<ShopProperties>();
    }
}
