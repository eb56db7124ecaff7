namespace Harborside.Game.CityLife;

/// <summary>Where a kind of walker is seen.</summary>
public enum WalkerAvailability
{
    None = 0,
    Island = 1,

    /// <summary>Only in the chase after the Minute Gang.</summary>
    CatchingCrooks = 2,
}
