using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>A warehouse for the buildings that the player removes from an island. Independent of the type of their game data.</summary>
public interface IBuildingWarehouse
{
    /// <summary>Raised with the position of the new slot.</summary>
    event Action<int>? SlotUnlockedEvent;

    int StoredBuildingCount { get; }

    /// <summary>The number of free slots for buildings that the player stores.</summary>
    int VacantUnlockedSlots { get; }

    /// <summary>Whether the warehouse never becomes full.</summary>
    bool IsUnlimited { get; }

    /// <summary>The number of slots that the player can still buy.</summary>
    int LockedSlots { get; }

    bool AllSlotsUnlocked { get; }

    /// <summary>Returns the price of the next slot, or the invalid currency if there are no more.</summary>
    Currency GetNextUnlockPrice();

    /// <summary>Buys the next slot.</summary>
    void UnlockSlot();

    /// <summary>Stores a building that has just been removed from its island.</summary>
    void StoreBuilding(IBuilding building);

    /// <summary>Creates a filter for the buildings that were never placed, or for the stored ones.</summary>
    IBuildingFilter CreateFilter(bool isNew);

    /// <summary>Creates the request for a popup in which the player can place a building of this warehouse.</summary>
    WarehouseBuildingPopupRequest CreatePopupRequest(IGroupedWarehouseBuildings buildings, bool isNew);
}
