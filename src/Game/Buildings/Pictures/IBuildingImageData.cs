namespace Harborside.Game.Buildings;

/// <summary>What the picture of a building shows besides its kind.</summary>
public interface IBuildingImageData
{
    int Level { get; }

    /// <inheritdoc cref="IBuilding.ClampedBoostPercentage"/>
    float ClampedBoostPercentage { get; }

    /// <summary>Which of the building's variations is drawn; -1 for a building without any.</summary>
    int AccessoryIndex { get; }

    bool IsFlipped { get; }
}
