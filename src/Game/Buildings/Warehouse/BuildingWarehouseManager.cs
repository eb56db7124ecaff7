using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Buildings;

/// <summary>
/// The warehouse of the main islands. Buildings that the player stores take slots, which are for sale, and can be placed again without
/// construction time. Buildings that were never placed take no slots, but have to be constructed.
/// </summary>
public sealed class BuildingWarehouseManager : BaseBuildingWarehouseManager<BuildingProperties>
{
    private const int InitiallyUnlockedCount = 1;
    private const string UnlockedSlotsKey = "UnlockedSlots";

    private readonly Balance _balance;
    private readonly BuildingWarehouseProperties _properties;
    private readonly PopupManager _popupManager;
    private int _unlockedSlots;
    private PopupRequest? _slotRequest;

    public BuildingWarehouseManager(
        StorageDictionary storage, Balance balance, BuildingWarehouseProperties properties, PopupManager popupManager,
        AccessoryIndexRegistrar accessoryIndexRegistrar, BuildingPropertiesList buildingPropertiesList)
        : base(storage, accessoryIndexRegistrar, buildingPropertiesList)
    {
        _balance = balance;
        _properties = properties;
        _popupManager = popupManager;
        _unlockedSlots = storage.Get(UnlockedSlotsKey, InitiallyUnlockedCount);
    }

    public override BuildingSource BuildingSource => BuildingSource.Warehouse;

    public override int VacantUnlockedSlots => _unlockedSlots - StoredBuildings.Count;

    public override int LockedSlots => Math.Max(0, _properties.Prices.Count + InitiallyUnlockedCount - _unlockedSlots);

    public override void SaveBuilding(
        BuildingProperties building, int accessoryIndex, int level, bool isNew, BuildingObtainSource source, object? earnSource)
    {
        base.SaveBuilding(building, accessoryIndex, level, isNew, source, earnSource);
        BuildingAnalyticsEvents.BuildingMovedToWarehouse(building.BaseKey, level, source);
    }

    public override void RemoveBuilding(StoredBuilding<BuildingProperties> building, bool isNew)
    {
        base.RemoveBuilding(building, isNew);
        BuildingAnalyticsEvents.BuildingMovedFromWarehouse(building.Name, building.Level, building.Source);
    }

    public int GetBuildingCount(string name, BuildingObtainSource source) =>
        StoredBuildings.Concat(NewBuildings).Count(building => building.Name == name && building.Source == source);

    public override Currency GetNextUnlockPrice() =>
        _unlockedSlots - InitiallyUnlockedCount is >= 0 and var index && index < _properties.Prices.Count
            ? Currency.CashCurrency(_properties.Prices[index])
            : Currency.Invalid;

    public override void UnlockSlot()
    {
        if (GetNextUnlockPrice() is not { IsValid: true } price || _popupManager.IsPopupRequested(_slotRequest))
            return;
        _popupManager.RequestInActiveSequence(_slotRequest = new GenericPopupRequest("building_warehouse_buy_slot_confirm")
            .SetTexts(Localization.Key("slot_empty"), Localization.Key("purchase_item_confirm"))
            .SetIcon(Resources.Pictures["icon-warehouse"])
            .SetLeftButton(price, () => BuySlot(price))
            .SetRightCancelButton());
    }

    public override StorageDictionary Serialize()
    {
        var storage = base.Serialize();
        storage.Set(UnlockedSlotsKey, _unlockedSlots);
        return storage;
    }

    private void BuySlot(Currency price) => _balance.SpendCurrencies(
        price, CurrenciesSpentReason.BuildingWarehouse, isPaid =>
        {
            if (!isPaid)
                return;
            _unlockedSlots++;
            FireSlotUnlockedEvent(AllBuildingsCount + VacantUnlockedSlots - 1);
        }, isForSale: () => GetNextUnlockPrice() == price);
}
