using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.EventIsland;

/// <summary>The warehouse of an event's island. There is always one more place, and it goes with the event.</summary>
public sealed class EventIslandBuildingWarehouseManager(
    StorageDictionary storage, AccessoryIndexRegistrar accessoryIndexRegistrar, EventIslandBuildingPropertiesList buildings)
    : BaseBuildingWarehouseManager<EventIslandBuildingProperties>(storage, accessoryIndexRegistrar, buildings)
{
    public override BuildingSource BuildingSource => BuildingSource.EventIslandWarehouse;

    public override int VacantUnlockedSlots => 1;

    public override bool IsUnlimited => true;
}
