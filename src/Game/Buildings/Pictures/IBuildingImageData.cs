namespace Harborside.Game.Buildings;

/// <summary>What the picture of a building depends on, besides its game data.</summary>
public interface IBuildingImageData
{
    int Level { get; }

    /// <inheritdoc cref="IBuilding.ClampedBoostPercentage"/>
    float ClampedBoostPercentage { get; }

    /// <summary>The index of the building's variation that is drawn; -1 for a building without variations.</summary>
    int AccessoryIndex { get; }

    bool IsFlipped { get; }
}
