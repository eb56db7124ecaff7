using Harborside.Game.Buildings;

namespace Harborside.Game.World;

/// <summary>
/// Finds the point at which the camera starts when an island opens: the centre of the largest connected area of unlocked land or, during a
/// visit, the area with the most buildings.
/// </summary>
public static class TownCentre
{
    // Half the size of the area that is visible when an island opens, in tiles.
    private const float HalfWidth = 12, HalfHeight = 13;

    public static GridPoint? Find(BaseIsland island) =>
        island is IExpansionIsland { ExpansionManager: var connected } ? FindLargestLand(connected) : FindTown(island) ?? FindStart(island);

    private static GridPoint? FindLargestLand(IExpansionManager<IExpansionBlock> manager)
    {
        List<IExpansionBlock> largest = [];
        HashSet<IExpansionBlock> seen = [];
        foreach (var start in manager.AllExpansionBlocks)
        {
            List<IExpansionBlock> connected = [];
            Visit(start);
            for (var number = 0; number < connected.Count; number++)
            {
                foreach (var neighbour in ExpansionUtilities.GetNeighbours(connected[number].ExpansionIndex))
                    Visit(manager.GetBlockForExpansionIndex(neighbour));
            }
            if (connected.Count > largest.Count)
                largest = connected;

            void Visit(IExpansionBlock? block)
            {
                if (block is { Unlocked: true } && seen.Add(block))
                    connected.Add(block);
            }
        }

        // At the start of an event, the first picture also shows the main reward, if it is near enough.
        if (largest is [var first] && manager.AllExpansionBlocks.FirstOrDefault(IsGoal) is { } goal
            && FindMiddle([first.GridArea, goal.GridArea]) is { } between && IsSeen(goal.GridArea.Center, between))
        {
            return between;
        }
        return FindMiddle([.. largest.Select(static block => block.GridArea)]);

        static bool IsGoal(IExpansionBlock block) => block.Chest is { ExpansionChestType: ExpansionChestType.EndReward };
    }

    // The data for visitors doesn't say which land is unlocked, so the buildings decide.
    private static GridPoint? FindTown(BaseIsland island)
    {
        GridArea[] buildings =
            [.. island.GridObjectCollection.GridObjects.Where(static other => other.Properties is BaseBuildingProperties)
                .Select(static building => building.Area)];
        return buildings.Length == 0 ? null : FindMiddle([.. GetSeen(buildings.MaxBy(from => GetSeen(from).Sum(GetTiles)))]);

        IEnumerable<GridArea> GetSeen(GridArea from) => buildings.Where(building => IsSeen(building.Center, from.Center));
    }

    private static GridPoint? FindStart(BaseIsland island) => FindMiddle(
        [.. island.IslandSetup.Expansions.Where(static block => block.InitiallyUnlocked).Select(static block => ExpansionUtilities.GetArea(block.Index))]);

    private static GridPoint? FindMiddle(GridArea[] areas)
    {
        var tiles = (float)areas.Sum(GetTiles);
        return tiles == 0 ? null : new GridPoint(
            areas.Sum(area => area.Center.U * GetTiles(area)) / tiles, areas.Sum(area => area.Center.V * GetTiles(area)) / tiles);
    }

    private static int GetTiles(GridArea area) => area.Size.U * area.Size.V;

    private static bool IsSeen(GridPoint building, GridPoint from)
    {
        var (u, v) = (building.U - from.U, building.V - from.V);
        return MathF.Abs(u - v) < HalfWidth && MathF.Abs(u + v) < HalfHeight;
    }
}
