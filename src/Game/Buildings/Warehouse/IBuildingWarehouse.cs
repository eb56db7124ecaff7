using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>Where the buildings of an island go that the player takes away, whatever kind of buildings they are.</summary>
public interface IBuildingWarehouse
{
    /// <summary>Hands over the place of the new slot.</summary>
    event Action<int>? SlotUnlockedEvent;

    int StoredBuildingCount { get; }

    /// <summary>The free places for what the player takes away.</summary>
    int VacantUnlockedSlots { get; }

    /// <summary>Whether there is always one more place.</summary>
    bool IsUnlimited { get; }

    /// <summary>Those that are for sale.</summary>
    int LockedSlots { get; }

    /// <summary>The invalid currency when there are no more slots.</summary>
    Currency GetNextUnlockPrice();

    /// <summary>Buys the next slot.</summary>
    void UnlockSlot();

    /// <summary>Keeps a building that has just left its island.</summary>
    void StoreBuilding(IBuilding building);

    /// <summary>Looks through what was won and never placed, or through what the player took away.</summary>
    IBuildingFilter CreateFilter(bool isNew);

    /// <summary>Shows a building of this warehouse, ready to be placed.</summary>
    WarehouseBuildingPopupRequest CreatePopupRequest(IGroupedWarehouseBuildings buildings, bool isNew);
}
