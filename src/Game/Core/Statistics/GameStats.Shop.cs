using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Core;

public sealed partial class GameStats
{
    private readonly TrackedIntProperty _storeTabsOpened = counters.Int("NumberOfIapTabsopened");
    private readonly TrackedIntProperty _currencyShopVisits = counters.Int("NumberOfCurrencyMenuWatched");
    private readonly TrackedIntProperty _storeOffersViewed = counters.Int("IAPsViewed");
    private readonly TrackedIntProperty _storeProductsConsumed = counters.Int("NumberOfIAPsConsumed");
    private readonly TrackedIntProperty _keyDeals = counters.Int("NumberOfKeyDealsWithoutLandmarksPurchased");
    private readonly TrackedIntProperty _offeredBuildings = counters.Int("OneTimeOfferBuildingsPurchased");
    private readonly TrackedIntProperty _offeredChests = counters.Int("OneTimeOfferTreasureChestsPurchased");

    private readonly TrackedIntProperty _woodenChests = counters.Int("NumberOfWoodenChestsOpened");
    private readonly TrackedIntProperty _silverChests = counters.Int("NumberOfSilverChestsOpened");
    private readonly TrackedIntProperty _goldChests = counters.Int("NumberOfGoldChestsOpened");
    private readonly TrackedIntProperty _diamondChests = counters.Int("NumberOfDiamondChestsOpened");
    private readonly TrackedCurrenciesProperty _spentOnSilverChests = counters.Currencies("CurrenciesSpentSilverChests");
    private readonly TrackedCurrenciesProperty _spentOnGoldChests = counters.Currencies("CurrenciesSpentGoldChests");
    private readonly TrackedCurrenciesProperty _spentOnDiamondChests = counters.Currencies("CurrenciesSpentDiamondChests");
    private readonly TrackedIntProperty _chestsWithKeys = counters.Int("TreasureChestsPurchasedWithKeys");
    private readonly TrackedIntProperty _chestsWithoutKeys = counters.Int("TreasureChestsPurchasedWithoutKeys");

    public TrackedPropertyReadOnly<int> NumberOfKeyDealsWithoutLandmarksPurchased => _keyDeals;

    public TrackedPropertyReadOnly<int> NumberOfWoodenChestsOpened => _woodenChests;

    public TrackedPropertyReadOnly<int> NumberOfSilverChestsOpened => _silverChests;

    public TrackedPropertyReadOnly<int> NumberOfGoldChestsOpened => _goldChests;

    public TrackedPropertyReadOnly<int> NumberOfDiamondChestsOpened => _diamondChests;

    public int TreasureChestsPurchasedWithKeys => _chestsWithKeys.Value;

    public int TreasureChestsPurchasedWithoutKeys => _chestsWithoutKeys.Value;

    public int OneTimeOfferBuildingsPurchased => _offeredBuildings.Value;

    public int OneTimeOfferTreasureChestsPurchased => _offeredChests.Value;

    public Currencies CurrenciesSpentSilverChests => _spentOnSilverChests.Value;

    public Currencies CurrenciesSpentGoldChests => _spentOnGoldChests.Value;

    public Currencies CurrenciesSpentDiamondChests => _spentOnDiamondChests.Value;

    /// <param name="isCurrencyTab">Whether the tab sells cash or gold.</param>
    public void IAPTabOpened(bool isCurrencyTab)
    {
        IAPAnalyticsEvents.IAPTabOpened(_storeTabsOpened.Increment());
        if (isCurrencyTab)
            Analytics.CurrencyMenuWatched(history.TimeSinceCleanGame, SessionCount, _currencyShopVisits.Increment());
    }

    /// <summary>Called when the player has received the whole content of a purchase.</summary>
    public void IAPConsumed()
    {
        IAPAnalyticsEvents.IAPConsumed(_storeProductsConsumed.Increment(), SessionCount);
        UserProperties.SetIAPConsumedCountUserProperty(_storeProductsConsumed.Value);
    }

    public void IAPViewed() => _storeOffersViewed.Increment();

    /// <param name="building">Null if the deal contains no building.</param>
    public void KeydealPurchased(BuildingProperties? building, Currency spent)
    {
        if (building?.BuildingType is not BuildingType.Landmark)
            _keyDeals.Increment();
        Analytics.KeyDealPurchased(building?.BaseKey ?? "", spent);
    }

    public void OneTimeOfferBuildingPurchased(BuildingProperties building, Currency price) =>
        Analytics.OneTimeOfferBuildingPurchased(building.BaseKey, price, _offeredBuildings.Increment());

    /// <param name="formattedPrice">The price as it was shown to the player.</param>
    public void OneTimeOfferTreasureChestPurchased(TreasureChestType type, string formattedPrice) =>
        Analytics.OneTimeOfferTreasureChestPurchased(type, formattedPrice, _offeredChests.Increment());

    /// <param name="cost">The keys that the player paid; the invalid currency if the chest was free or part of a product.</param>
    public void TreasureChestOpened(TreasureChestType type, Currency cost, bool isVideoWatched)
    {
        switch (type)
        {
            case TreasureChestType.Wooden:
                Analytics.WoodenTreasureChestOpen(isVideoWatched, _woodenChests.Increment());
                return;
            case TreasureChestType.Silver:
                CountChest(_silverChests, _spentOnSilverChests);
                break;
            case TreasureChestType.Gold:
                CountChest(_goldChests, _spentOnGoldChests);
                break;
            case TreasureChestType.Diamond:
                CountChest(_diamondChests, _spentOnDiamondChests);
                break;
        }
        if (cost.IsValid)
            Analytics.TreasureChestPurchasedWithKeys(type, cost, _chestsWithKeys.Increment());
        else
            Analytics.TreasureChestPurchasedWithoutKeys(type, _chestsWithoutKeys.Increment());

        void CountChest(TrackedIntProperty chests, TrackedCurrenciesProperty spent)
        {
            chests.Increment();
            spent.Increment(cost);
        }
    }
}
