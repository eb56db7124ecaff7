namespace Harborside.Game.World;

/// <summary>The islands. Saves use the names as keys, and the numbers.</summary>
public enum IslandId
{
    None = -1,
    IslandA = 0,
    IslandB = 1,
    IslandC = 2,
    IslandD = 3,
    IslandE = 4,
    EventIsland01 = 100,
}
