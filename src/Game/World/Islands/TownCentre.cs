using Harborside.Game.Buildings;

namespace Harborside.Game.World;

/// <summary>Where an island opens.</summary>
public static class TownCentre
{
    // In tiles, half of what is seen when an island opens.
    private const float Width = 12, Height = 13;

    /// <summary>
    /// The land where everybody begins, as long as the whole town is seen from there; later where most is built. On an empty island without such
    /// land it is the port.
    /// </summary>
    public static GridPoint? Find(BaseIsland island)
    {
        GridArea[] buildings = [.. island.GridObjectCollection.GridObjects.Where(IsBuilding).Select(building => building.Area)];
        if (FindLand(island) is { } land && buildings.All(building => IsSeen(building.Center, land)))
            return land;
        if (buildings.Length == 0)
            return FindPort(island);
        var busiest = buildings.MaxBy(CountSeenTiles);
        GridArea[] seen = [.. GetSeen(busiest)];
        var tiles = (float)seen.Sum(GetTiles);
        return new GridPoint(
            seen.Sum(building => building.Center.U * GetTiles(building)) / tiles, seen.Sum(building => building.Center.V * GetTiles(building)) / tiles);

        IEnumerable<GridArea> GetSeen(GridArea from) => buildings.Where(building => IsSeen(building.Center, from.Center));

        // Asked for each building of a town that may have hundreds.
        int CountSeenTiles(GridArea from)
        {
            var (centre, sum) = (from.Center, 0);
            foreach (var building in buildings)
                sum += IsSeen(building.Center, centre) ? GetTiles(building) : 0;
            return sum;
        }
    }

    // Those of others on a visit, too.
    private static bool IsBuilding(IGridObject gridObject) => gridObject.Properties is BaseBuildingProperties;

    private static int GetTiles(GridArea building) => building.Size.U * building.Size.V;

    private static bool IsSeen(GridPoint building, GridPoint from)
    {
        var (u, v) = (building.U - from.U, building.V - from.V);
        return MathF.Abs(u - v) < Width && MathF.Abs(u + v) < Height;
    }

    private static GridPoint? FindLand(BaseIsland island)
    {
        GridPoint[] blocks =
        [
            .. island.IslandSetup.Expansions.Where(block => block.InitiallyUnlocked).Select(block => ExpansionUtilities.GetArea(block.Index).Center),
        ];
        if (blocks.Length == 0)
            return null;
        var middle = new GridPoint(blocks.Average(block => block.U), blocks.Average(block => block.V));
        // A little before the Chair, so that the first house doesn't hide it.
        return blocks.MinBy(middle.DistanceTo) + new GridPoint(1, 1);
    }

    private static GridPoint? FindPort(BaseIsland island) =>
        island.GridObjectCollection.FindSpecialBuildings<PortalBuilding>(portal => portal.IsOnUnlockedExpansion).FirstOrDefault()?.Area.Center;
}
