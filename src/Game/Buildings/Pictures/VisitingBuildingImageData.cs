using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Describes the picture of a building on the island of another player.</summary>
public sealed class VisitingBuildingImageData(VisitingBuilding building) : IBuildingImageData
{
    public int Level => 0;

    public float ClampedBoostPercentage => 0;

    public int AccessoryIndex { get; } = building.AccessoryIndexUsage.AccessoryIndex;

    public bool IsFlipped { get; } = building.IsFlipped;
}
