namespace Harborside.Game.World;

/// <summary>The islands. Names and values are both used in saves, so they must not change.</summary>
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
