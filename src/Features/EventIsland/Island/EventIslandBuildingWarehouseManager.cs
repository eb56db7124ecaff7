using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.EventIsland;

/// <summary>The warehouse of an event island. It is never full.</summary>
public sealed class EventIslandBuildingWarehouseManager(
    StorageDictionary storage, AccessoryIndexRegistrar accessoryIndexRegistrar, EventIslandBuildingPropertiesList buildings)
    : BaseBuildingWarehouseManager<EventIslandBuildingProperties>(storage, accessoryIndexRegistrar, buildings)
{
    public override BuildingSource BuildingSource => BuildingSource.EventIslandWarehouse;

    public override int VacantUnlockedSlots => 1;

    public override bool IsUnlimited => true;
}
