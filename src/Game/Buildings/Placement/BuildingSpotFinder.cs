using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// Finds a first proposal for a building that needs no second look: free, near the middle of the screen, beside a street if it needs one,
/// and neither behind other buildings nor in front of them.
/// </summary>
internal static class BuildingSpotFinder
{
    private const int Reach = 9, HeightInTiles = 2;

    // What is wrong with a place, as a distance in tiles that one would rather go.
    private const float NoStreet = 9, Covered = 3;

    /// <returns>The middle itself when there is no room around it.</returns>
    public static GridIndex FindNear(IBuildingBuilderIsland island, IBuildingProperties building, GridIndex middle)
    {
        if (middle.IsInvalid)
            return middle;
        var (best, least) = (middle, float.MaxValue);
        for (var u = -Reach; u <= Reach; u++)
        {
            for (var v = -Reach; v <= Reach; v++)
            {
                var distance = MathF.Sqrt((u * u) + (v * v));
                var area = new GridArea(middle + new GridIndex(u + (building.Size.U / 2), v + (building.Size.V / 2)), building.Size);
                if (distance >= least || !island.CanPlaceBuilding(building, area, building.SurfaceType, ignoreObject: null))
                    continue;
                var cost = distance + GetFlaws(island.IsometricGrid, building, area);
                if (cost < least)
                    (best, least) = (area.Index, cost);
            }
        }
        return best;
    }

    private static float GetFlaws(IsometricGrid grid, IBuildingProperties building, GridArea area) =>
        (building.CheckForRoad && !grid.ContainsDirectNeighbour(area, static neighbour => neighbour is Road) ? NoStreet : 0)
        + (HasBuildings(grid, area, 1) ? Covered : 0)
        + (HasBuildings(grid, area, -1) ? Covered : 0);

    /// <param name="side">1 in front of the area, -1 behind it.</param>
    private static bool HasBuildings(IsometricGrid grid, GridArea area, int side)
    {
        for (var step = 1; step <= HeightInTiles; step++)
        {
            if (grid.GetGridObjects(area with { Index = area.Index + new GridIndex(step * side, step * side) }).Any(static other => other is IBuilding))
                return true;
        }
        return false;
    }
}
