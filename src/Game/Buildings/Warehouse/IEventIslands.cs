namespace Harborside.Game.Buildings;

/// <summary>The part of the event islands that the main islands use.</summary>
public interface IEventIslands
{
    /// <summary>The warehouse of the present event island, or null if there is no event.</summary>
    IBuildingWarehouseManager<EventIslandBuildingProperties>? BuildingWarehouseManager { get; }
}
