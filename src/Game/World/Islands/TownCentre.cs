using Harborside.Game.Buildings;

namespace Harborside.Game.World;

/// <summary>Where an island opens: in the middle of the largest land that its player has; on a visit, where most is built.</summary>
public static class TownCentre
{
    // In tiles, half of what is seen when an island opens.
    private const float Width = 12, Height = 13;

    public static GridPoint? Find(BaseIsland island) =>
        island is IExpansionIsland { ExpansionManager: var land } ? FindLargestLand(land) : FindTown(island) ?? FindStart(island);

    private static GridPoint? FindLargestLand(IExpansionManager<IExpansionBlock> manager)
    {
        List<IExpansionBlock> largest = [];
        HashSet<IExpansionBlock> seen = [];
        foreach (var start in manager.AllExpansionBlocks)
        {
            List<IExpansionBlock> land = [];
            Visit(start);
            for (var number = 0; number < land.Count; number++)
            {
                foreach (var neighbour in ExpansionUtilities.GetNeighbours(land[number].ExpansionIndex))
                    Visit(manager.GetBlockForExpansionIndex(neighbour));
            }
            if (land.Count > largest.Count)
                largest = land;

            void Visit(IExpansionBlock? block)
            {
                if (block is { Unlocked: true } && seen.Add(block))
                    land.Add(block);
            }
        }
        return FindMiddle([.. largest.Select(static block => block.GridArea)]);
    }

    // Those who visit don't know whose land it is.
    private static GridPoint? FindTown(BaseIsland island)
    {
        GridArea[] buildings =
            [.. island.GridObjectCollection.GridObjects.Where(static other => other.Properties is BaseBuildingProperties).Select(static building => building.Area)];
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
        return MathF.Abs(u - v) < Width && MathF.Abs(u + v) < Height;
    }
}
