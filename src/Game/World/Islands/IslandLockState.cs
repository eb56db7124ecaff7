namespace Harborside.Game.World;

/// <summary>How far an island is unlocked. The state can only increase. Saves contain the values, so they must not change.</summary>
public enum IslandLockState
{
    Unavailable = -1,
    Locked = 0,
    Unlocking = 1,
    Unlocked = 2,
}
