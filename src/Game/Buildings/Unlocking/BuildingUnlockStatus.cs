using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>Whether the player may buy a building, and if not, why.</summary>
/// <param name="UnlockLevel">The level that unlocks the building, or <see cref="int.MaxValue"/> if no level does.</param>
/// <param name="UnlockCurrency">The price of digging up a rare decoration, or the invalid currency.</param>
public sealed record BuildingUnlockStatus(BuildingUnlockStatusType UnlockStatusType, int UnlockLevel, Currency UnlockCurrency);

public enum BuildingUnlockStatusType
{
    Unlocked = 0,

    /// <summary>A rare decoration that can be dug up next.</summary>
    CurrencyLocked = 1,

    /// <summary>A rare decoration that can be dug up only after others.</summary>
    PreviousLocked = 2,

    LevelLocked = 3,
}
