namespace Harborside.Game.Buildings;

/// <summary>The origin of a building that is being placed.</summary>
public enum BuildingSource
{
    Shop = 0,
    Warehouse = 1,
    Moving = 2,
    Road = 3,
    EventIslandWarehouse = 4,
}
