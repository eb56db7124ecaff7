namespace Harborside.Game.Buildings;

/// <summary>The picture of a building as it stands there now.</summary>
public sealed class BuildingBuildingImageData(IBuilding building) : IBuildingImageData
{
    public int Level => building.CurrentLevel;

    public float ClampedBoostPercentage => building.ClampedBoostPercentage;

    public int AccessoryIndex => building.AccessoryIndexUsage.AccessoryIndex;

    public bool IsFlipped => building.IsFlipped;
}
