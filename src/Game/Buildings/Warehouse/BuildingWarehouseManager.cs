using Harborside.Game.Analytics;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>
/// The warehouse of the main islands. What the player stored takes slots, which are for sale; what was won and never placed takes none.
/// The newest comes first.
/// </summary>
public sealed class BuildingWarehouseManager : IBuildingWarehouseManager<BuildingProperties>, IStorable
{
    private const int InitiallyUnlockedCount = 1;
    private const string UnlockedSlotsKey = "UnlockedSlots";
    private const string StoredBuildingsKey = "StoredBuildings";
    private const string NewBuildingsKey = "NewBuildings";

    private readonly StorageDictionary _storage;
    private readonly Balance _balance;
    private readonly BuildingWarehouseProperties _properties;
    private readonly PopupManager _popupManager;
    private readonly AccessoryIndexRegistrar _accessoryIndexRegistrar;
    private readonly List<StoredBuilding<BuildingProperties>> _newBuildings;
    private readonly List<StoredBuilding<BuildingProperties>> _storedBuildings;
    private int _unlockedSlots;
    private PopupRequest? _popupRequest;

    public BuildingWarehouseManager(
        StorageDictionary storage, Balance balance, BuildingWarehouseProperties properties, PopupManager popupManager,
        AccessoryIndexRegistrar accessoryIndexRegistrar, BuildingPropertiesList buildingPropertiesList)
    {
        _storage = storage;
        _balance = balance;
        _properties = properties;
        _popupManager = popupManager;
        _accessoryIndexRegistrar = accessoryIndexRegistrar;
        _unlockedSlots = storage.Get(UnlockedSlotsKey, InitiallyUnlockedCount);
        _storedBuildings = storage.GetModelsWithoutNulls<StoredBuilding<BuildingProperties>>(StoredBuildingsKey, TryLoad);
        _newBuildings = storage.GetModelsWithoutNulls<StoredBuilding<BuildingProperties>>(NewBuildingsKey, TryLoad);

        bool TryLoad(StorageDictionary node, out StoredBuilding<BuildingProperties> building) =>
            StoredBuilding<BuildingProperties>.TryLoad(node, accessoryIndexRegistrar, buildingPropertiesList, out building!);
    }

    /// <summary>Hands over the building, its look and the object from which it came.</summary>
    public event Action<BuildingProperties, IBuildingImageData, object?>? WarehouseBuildingAddedEvent;

    /// <summary>Hands over the building, and how many there were and are.</summary>
    public event Action<BuildingProperties, int, int>? WarehouseBuildingRemovedEvent;

    /// <summary>Hands over the place of the new slot.</summary>
    public event Action<int>? SlotUnlockedEvent;

    public BuildingSource BuildingSource => BuildingSource.Warehouse;

    public IReadOnlyList<StoredBuilding<BuildingProperties>> NewBuildings => _newBuildings;

    public IReadOnlyList<StoredBuilding<BuildingProperties>> StoredBuildings => _storedBuildings;

    public int AllBuildingsCount => _newBuildings.Count + _storedBuildings.Count;

    public int VacantUnlockedSlots => _unlockedSlots - _storedBuildings.Count;

    public int LockedSlots => Math.Max(0, _properties.Prices.Count + InitiallyUnlockedCount - _unlockedSlots);

    public void SaveBuilding(
        BuildingProperties building, int accessoryIndex, int level, bool isNew, BuildingObtainSource source, object? earnSource)
    {
        var stored = new StoredBuilding<BuildingProperties>(building, _accessoryIndexRegistrar, accessoryIndex, level, source);
        GetList(isNew).Insert(0, stored);
        WarehouseBuildingAddedEvent?.Invoke(building, stored.BuildingImageData, earnSource);
        AnalyticsEvents.BuildingMovedToWarehouse(building.BaseKey, level, source);
    }

    public void RemoveBuilding(StoredBuilding<BuildingProperties> building, bool isNew)
    {
        GetList(isNew).Remove(building);
        WarehouseBuildingRemovedEvent?.Invoke(building.BuildingProperties, AllBuildingsCount + 1, AllBuildingsCount);
        AnalyticsEvents.BuildingMovedFromWarehouse(building.Name, building.Level, building.Source);
    }

    public StoredBuilding<BuildingProperties>? FindBuilding(string name, bool isNew) =>
        GetList(isNew).Find(building => building.Name == name);

    public int GetBuildingCount(string name, bool includeStored, bool includeNew) =>
        (includeStored ? Count(_storedBuildings, name) : 0) + (includeNew ? Count(_newBuildings, name) : 0);

    public int GetBuildingCount(string name, BuildingObtainSource source) =>
        Count(_storedBuildings, name, source) + Count(_newBuildings, name, source);

    /// <summary>The invalid currency when there are no more slots.</summary>
    public Currency GetNextUnlockPrice() =>
        _unlockedSlots - InitiallyUnlockedCount is >= 0 and var index && index < _properties.Prices.Count
            ? Currency.CashCurrency(_properties.Prices[index])
            : Currency.Invalid;

    /// <summary>Offers the next slot.</summary>
    public void UnlockSlot()
    {
        var price = GetNextUnlockPrice();
        if (!price.IsValid || _popupManager.IsPopupRequested(_popupRequest))
            return;
        _popupRequest = new GenericPopupRequest("building_warehouse_buy_slot_confirm")
            .SetTexts(Localization.Key("slot_empty"), Localization.Key("purchase_item_confirm"))
            .SetLeftButton(price, () => _balance.SpendCurrencies(price, CurrenciesSpentReason.BuildingWarehouse, OnPaid))
            .SetRightCancelButton();
        _popupManager.RequestInActiveSequence(_popupRequest);

        void OnPaid(bool isPaid)
        {
            if (!isPaid)
                return;
            _unlockedSlots++;
            SlotUnlockedEvent?.Invoke(AllBuildingsCount + VacantUnlockedSlots - 1);
        }
    }

    public StorageDictionary Serialize()
    {
        _storage.Set(UnlockedSlotsKey, _unlockedSlots);
        _storage.Set(StoredBuildingsKey, _storedBuildings);
        _storage.Set(NewBuildingsKey, _newBuildings);
        return _storage;
    }

    private static int Count(List<StoredBuilding<BuildingProperties>> buildings, string name, BuildingObtainSource? source = null) =>
        buildings.Count(building => building.Name == name && (source == null || building.Source == source));

    private List<StoredBuilding<BuildingProperties>> GetList(bool isNew) => isNew ? _newBuildings : _storedBuildings;
}
