namespace Harborside.Game.Buildings;

public interface ILandmarkBuildingProperties : IBuildingProperties
{
    IReadOnlyList<int> BoostPercentagePerLevel { get; }

    /// <summary>How many tiles the boost reaches on every side.</summary>
    IReadOnlyList<int> BoostTilesPerLevel { get; }
}
