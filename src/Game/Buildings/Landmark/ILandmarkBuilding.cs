namespace Harborside.Game.Buildings;

/// <summary>A building that boosts the buildings around it.</summary>
public interface ILandmarkBuilding : IBuilding
{
    int BoostPercentage { get; }

    /// <summary>How many tiles the landmark's boost reaches on every side.</summary>
    int BoostTiles { get; }
}
