using Harborside.Game.Buildings;

namespace Harborside.Game.EventIsland;

/// <summary>Runs the event that opens an island for some days.</summary>
public sealed class EventIslandEventManager
{
    /// <summary>Where buildings of the event go; nothing while it isn't running.</summary>
    public IBuildingWarehouseManager<EventIslandBuildingProperties>? BuildingWarehouseManager => null;
}
