using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>
/// The buildings in a warehouse, in two lists: those that the player has never placed, and those that were removed from an island. The
/// newest comes first.
/// </summary>
public abstract class BaseBuildingWarehouseManager<T> : IBuildingWarehouseManager<T>, IBuildingWarehouse, IStorable
    where T : class, IBuildingProperties
{
    private const string StoredBuildingsKey = "StoredBuildings";
    private const string NewBuildingsKey = "NewBuildings";

    private readonly StorageDictionary _storage;
    private readonly AccessoryIndexRegistrar _accessoryIndexRegistrar;
    private readonly List<StoredBuilding<T>> _newBuildings;
    private readonly List<StoredBuilding<T>> _storedBuildings;

    protected BaseBuildingWarehouseManager(
        StorageDictionary storage, AccessoryIndexRegistrar accessoryIndexRegistrar, IBuildingPropertiesList<T> buildingPropertiesList)
    {
        _storage = storage;
        _accessoryIndexRegistrar = accessoryIndexRegistrar;
        _storedBuildings = storage.GetModelsWithoutNulls<StoredBuilding<T>>(StoredBuildingsKey, TryLoad);
        _newBuildings = storage.GetModelsWithoutNulls<StoredBuilding<T>>(NewBuildingsKey, TryLoad);

        bool TryLoad(StorageDictionary node, out StoredBuilding<T> building) =>
            StoredBuilding<T>.TryLoad(node, accessoryIndexRegistrar, buildingPropertiesList, out building!);
    }

    public event Action<int>? SlotUnlockedEvent;

    /// <summary>Raised with the building, its picture data, and the object from which it came.</summary>
    public event Action<T, IBuildingImageData, object?>? WarehouseBuildingAddedEvent;

    /// <summary>Raised with the building, and with the number of buildings before and after.</summary>
    public event Action<T, int, int>? WarehouseBuildingRemovedEvent;

    public abstract BuildingSource BuildingSource { get; }

    public abstract int VacantUnlockedSlots { get; }

    public virtual bool IsUnlimited => false;

    public virtual int LockedSlots => 0;

    public bool AllSlotsUnlocked => LockedSlots == 0;

    public IReadOnlyList<StoredBuilding<T>> NewBuildings => _newBuildings;

    public IReadOnlyList<StoredBuilding<T>> StoredBuildings => _storedBuildings;

    public int StoredBuildingCount => _storedBuildings.Count;

    public int NewBuildingCount => _newBuildings.Count;

    public int AllBuildingsCount => _newBuildings.Count + _storedBuildings.Count;

    public virtual void SaveBuilding(
        T building, int accessoryIndex, int level, bool isNew, BuildingObtainSource source, object? earnSource)
    {
        var stored = new StoredBuilding<T>(building, _accessoryIndexRegistrar, accessoryIndex, level, source);
        GetList(isNew).Insert(0, stored);
        WarehouseBuildingAddedEvent?.Invoke(building, stored.BuildingImageData, earnSource);
    }

    public void StoreBuilding(IBuilding building) => SaveBuilding(
        (T)building.BuildingProperties, building.AccessoryIndexUsage.AccessoryIndex, building.CurrentLevel, isNew: false,
        building.BuildingObtainSource, earnSource: building);

    public virtual void RemoveBuilding(StoredBuilding<T> building, bool isNew)
    {
        GetList(isNew).Remove(building);
        WarehouseBuildingRemovedEvent?.Invoke(building.BuildingProperties, AllBuildingsCount + 1, AllBuildingsCount);
    }

    public bool Contains(StoredBuilding<T> building, bool isNew) => GetList(isNew).Contains(building);

    public StoredBuilding<T>? FindBuilding(string name, bool isNew) => GetList(isNew).Find(building => building.Name == name);

    public int GetBuildingCount(string name, bool includeStored, bool includeNew) =>
        (includeStored ? _storedBuildings.Count(building => building.Name == name) : 0)
        + (includeNew ? _newBuildings.Count(building => building.Name == name) : 0);

    public virtual Currency GetNextUnlockPrice() => Currency.Invalid;

    public virtual void UnlockSlot()
    {
    }

    public IBuildingFilter CreateFilter(bool isNew) => new BuildingFilter<T>(GetList(isNew));

    public WarehouseBuildingPopupRequest CreatePopupRequest(IGroupedWarehouseBuildings buildings, bool isNew)
    {
        var building = ((GroupedWarehouseBuildings<T>)buildings).GetStoredBuilding();
        return new WarehouseBuildingPopupRequest<T>(building, this, isNew ? building.BuildingProperties.ConstructionDurationSeconds : 0, isNew);
    }

    public virtual StorageDictionary Serialize()
    {
        _storage.Set(StoredBuildingsKey, _storedBuildings);
        _storage.Set(NewBuildingsKey, _newBuildings);
        return _storage;
    }

    protected void FireSlotUnlockedEvent(int slot) => SlotUnlockedEvent?.Invoke(slot);

    private List<StoredBuilding<T>> GetList(bool isNew) => isNew ? _newBuildings : _storedBuildings;
}
