namespace Harborside.Game.Buildings;

/// <summary>How the buildings in the warehouse are sorted.</summary>
public enum SortingType
{
    None = 0,
    BuildingType = 1,
    SurfaceType = 2,
    Rarity = 3,
}
