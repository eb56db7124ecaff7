namespace Harborside.Game.Buildings;

/// <summary>Describes the picture of a building on an island in its present state.</summary>
public sealed class BuildingBuildingImageData(IBuilding building) : IBuildingImageData
{
    public int Level => building.CurrentLevel;

    public float ClampedBoostPercentage => building.ClampedBoostPercentage;

    public int AccessoryIndex => building.AccessoryIndexUsage.AccessoryIndex;

    public bool IsFlipped => building.IsFlipped;
}
