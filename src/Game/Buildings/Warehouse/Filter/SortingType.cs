namespace Harborside.Game.Buildings;

/// <summary>What the buildings of the warehouse are sorted by.</summary>
public enum SortingType
{
    None = 0,
    BuildingType = 1,
    SurfaceType = 2,
    Rarity = 3,
}
