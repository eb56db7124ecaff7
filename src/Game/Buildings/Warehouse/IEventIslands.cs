namespace Harborside.Game.Buildings;

/// <summary>Islands that pass by, as far as the player's own town has to do with them.</summary>
public interface IEventIslands
{
    /// <summary>Where buildings of the event go; nothing while there is no island.</summary>
    IBuildingWarehouseManager<EventIslandBuildingProperties>? BuildingWarehouseManager { get; }
}
