namespace Harborside.Game.World;

/// <summary>Only ever grows. Saved by number.</summary>
public enum IslandLockState
{
    Unavailable = -1,
    Locked = 0,
    Unlocking = 1,
    Unlocked = 2,
}
