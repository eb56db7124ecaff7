namespace Harborside.Game.CityLife;

/// <summary>Where a type of walker appears.</summary>
public enum WalkerAvailability
{
    None = 0,
    Island = 1,

    /// <summary>Only during the chase of the catching-crooks event.</summary>
    CatchingCrooks = 2,
}
