using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// Finds the initial position of a building that the player places, chosen so that most players can simply confirm it: free, near the
/// centre of the view, beside a road if the building needs one, neither hidden by other buildings nor hiding them, and if possible not
/// where a road could continue.
/// </summary>
internal sealed class BuildingSpotFinder
{
    // The costs of disadvantages, in tiles of distance from the centre of the view. Added to the real distance to compare positions.
    private const float Hidden = 25, HidesRoad = 6, WrongSide = 1.5f, TakesRoadside = 4;

    // Positions in view are preferred, but a position beside a road is worth leaving the view. Each missing road tile costs extra. A
    // building may block one of several ends of a road rather than stand without a road, but it blocks the last end only if there is no
    // other position.
    private const float OutOfSight = 50, BlocksRoadEnd = 24, NeedsSeparateRoad = 45, NeedsNewRoad = 75, MissingRoadTile = 4, BlocksLastRoadEnd = 1000;

    // How many tiles farther from the centre a landmark may stand to be beside a road.
    private const float LandmarkWithoutRoad = 6;

    // The share of a building that its neighbour hides in any row. It doesn't count as a disadvantage.
    private const float HiddenInRow = 0.42f;

    private static readonly GridIndex[] InFront = [new(1, 0), new(0, 1)];

    private readonly IBuildingBuilderIsland _island;
    private readonly IBuildingProperties _building;
    private readonly GridViewport _viewport;
    private readonly List<Silhouette> _silhouettes;
    private readonly RoadEnds _roadEnds;
    private readonly Lazy<RoadDistance> _roadDistance;

    private BuildingSpotFinder(IBuildingBuilderIsland island, IBuildingProperties building, GridViewport viewport)
    {
        (_island, _building, _viewport) = (island, building, viewport);
        _silhouettes =
            [.. island.IsometricGrid.FindGridObjects(static other => other is IBuilding or IIslandSetupBuilding).Select(other => new Silhouette(other.Area))];
        (_roadEnds, _roadDistance) = (new RoadEnds(island), new Lazy<RoadDistance>(() => new RoadDistance(island)));
    }

    /// <returns>Null if the player's land has no space, or only positions that no road can reach.</returns>
    public static GridIndex? FindNear(IBuildingBuilderIsland island, IBuildingProperties building, GridViewport viewport)
    {
        if (viewport.Middle.IsInvalid)
            viewport = new GridViewport(OpenSpaceFinder.GetMiddle(island));
        var finder = new BuildingSpotFinder(island, building, viewport);
        return (building is ILandmarkBuildingProperties ? finder.FindNearest(finder.GetLandmarkCost, float.PositiveInfinity) : null)
            ?? finder.FindNearest(finder.GetCost, Hidden);
    }

    private static bool IsRoad(IGridObject other) => other is Road;

    /// <param name="getExtraCost">Returns the cost of the disadvantages of a position, or null if it is unsuitable.</param>
    /// <param name="hidden">The cost of hiding a building completely, or of being hidden.</param>
    private GridIndex? FindNearest(Func<GridArea, float?> getExtraCost, float hidden)
    {
        var (best, lowestCost) = ((GridIndex?)null, float.PositiveInfinity);
        foreach (var (area, distance) in FindAreas())
        {
            if (distance >= lowestCost)
                break;
            if (!_island.CanPlaceBuilding(_building, area, _building.SurfaceType, ignoreObject: null) || getExtraCost(area) is not { } extraCost)
                continue;
            var cost = distance + extraCost;
            if (cost < lowestCost && GetHiddenShare(area) is > 0 and var share)
                cost += share * hidden;
            if (cost < lowestCost)
                (best, lowestCost) = (area.Index, cost);
        }
        return best;
    }

    // All positions on the island, in ascending order of distance.
    private IEnumerable<(GridArea Area, float Distance)> FindAreas()
    {
        var (island, centre) = (_island.IsometricGrid.Size, new GridArea(_viewport.Middle, GridSize.One).Center);
        return new GridArea(new GridIndex(island.U - 1, island.V - 1), island).Indices
            .Select(index => new GridArea(index, _building.Size)).Select(area => (Area: area, Distance: area.Center.DistanceTo(centre)))
            .OrderBy(static place => place.Distance);
    }

    private float? GetCost(GridArea area) =>
        GetRoadCost(area) + (_viewport.Contains(area.Center) ? 0 : OutOfSight)
            + (_roadEnds.IsLastBlockedBy(area) ? BlocksLastRoadEnd : _roadEnds.IsBlockedBy(area) ? BlocksRoadEnd : 0);

    // Landmarks are too large to fit into rows. They get a position in view that hides nothing, blocks no road end, and has or can get a
    // connection to the existing roads.
    private float? GetLandmarkCost(GridArea area)
    {
        if (!_viewport.Contains(area.Center) || _roadEnds.IsBlockedBy(area))
            return null;
        if (!_building.CheckForRoad || _island.IsometricGrid.ContainsDirectNeighbour(area, IsRoad))
            return 0;
        return _roadDistance.Value.CountMissingTiles(area) > 0 ? LandmarkWithoutRoad : null;
    }

    // Buildings of one tile belong in front of a road and larger ones behind it, so that all stay visible. Buildings that need no road
    // should leave the roadside free. Positions that no road can reach are excluded.
    private float? GetRoadCost(GridArea area)
    {
        var grid = _island.IsometricGrid;
        var hasRoad = grid.ContainsDirectNeighbour(area, IsRoad);
        if (!_building.CheckForRoad)
            return hasRoad ? TakesRoadside : 0;
        if (!hasRoad)
        {
            return _roadDistance.Value.CountMissingTiles(area) switch
            {
                null => null,
                0 => NeedsSeparateRoad,
                { } length => NeedsNewRoad + (MissingRoadTile * length),
            };
        }
        var isBehindRoad = InFront.Any(step => grid.GetGridObjects(area with { Index = area.Index + step }).Any(IsRoad));
        return (area.Size == GridSize.One, isBehindRoad) switch
        {
            (true, true) => WrongSide,
            (false, false) => HidesRoad,
            _ => 0,
        };
    }

    private float GetHiddenShare(GridArea area)
    {
        var (silhouette, hidden, hides) = (new Silhouette(area), 0f, 0f);
        foreach (var other in _silhouettes)
        {
            hidden += silhouette.GetHiddenShare(other);
            hides += MathF.Max(0, other.GetHiddenShare(silhouette) - HiddenInRow);
        }
        return hides + MathF.Max(0, hidden - HiddenInRow);
    }
}
