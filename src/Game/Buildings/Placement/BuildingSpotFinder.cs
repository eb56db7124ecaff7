using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// Finds a first proposal for a building that needs no second look: free, near the middle of the screen, beside a street if it needs one,
/// neither behind other buildings nor in front of them, and if possible not where a street could go on.
/// </summary>
internal sealed class BuildingSpotFinder
{
    // What is wrong with a place, as a distance in tiles that one would rather go.
    private const float Hidden = 25, HiddenStreet = 6, WrongSide = 1.5f, TakenStreet = 4;

    // The player wants it where he is looking, but a street with room is worth a way. Each tile of a new one counts, too.
    // One of several ends may be built over before a house stands without a street. The last one never is, while there is any other place.
    private const float OutOfSight = 50, ClosedEnd = 24, OwnStreet = 45, NewStreet = 75, NewTile = 4, ClosedStreet = 1000;

    // How much farther from the middle a landmark stands to have a street.
    private const float WayToStreet = 6;

    // So much of a house is hidden by its neighbour in every row.
    private const float HiddenInRow = 0.42f;

    private static readonly GridIndex[] InFront = [new(1, 0), new(0, 1)];

    private readonly IBuildingBuilderIsland _island;
    private readonly IBuildingProperties _building;
    private readonly GridViewport _sight;
    private readonly List<Silhouette> _town;
    private readonly RoadEnds _ends;
    private readonly Lazy<RoadDistance> _roadDistance;

    private BuildingSpotFinder(IBuildingBuilderIsland island, IBuildingProperties building, GridViewport sight)
    {
        (_island, _building, _sight) = (island, building, sight);
        _town = [.. island.IsometricGrid.FindGridObjects(static other => other is IBuilding or IIslandSetupBuilding).Select(other => new Silhouette(other.Area))];
        (_ends, _roadDistance) = (new RoadEnds(island), new Lazy<RoadDistance>(() => new RoadDistance(island)));
    }

    /// <returns>Null when it has no room on the player's land, or only where it would never have a street.</returns>
    public static GridIndex? FindNear(IBuildingBuilderIsland island, IBuildingProperties building, GridViewport sight)
    {
        if (sight.Middle.IsInvalid)
            sight = new GridViewport(OpenSpaceFinder.GetMiddle(island));
        var finder = new BuildingSpotFinder(island, building, sight);
        return (building is ILandmarkBuildingProperties ? finder.FindNearest(finder.GetFlawsOfLandmark, float.PositiveInfinity) : null)
            ?? finder.FindNearest(finder.GetFlaws, Hidden);
    }

    private static bool IsRoad(IGridObject other) => other is Road;

    /// <param name="getFlaws">What is wrong with a place; null for one that won't do.</param>
    /// <param name="hidden">How wrong it is to hide a house, or behind one.</param>
    private GridIndex? FindNearest(Func<GridArea, float?> getFlaws, float hidden)
    {
        var (best, least) = ((GridIndex?)null, float.PositiveInfinity);
        foreach (var (area, distance) in FindAreas())
        {
            if (distance >= least)
                break;
            if (!_island.CanPlaceBuilding(_building, area, _building.SurfaceType, ignoreObject: null) || getFlaws(area) is not { } flaws)
                continue;
            var cost = distance + flaws;
            if (cost < least && GetHiddenShare(area) is > 0 and var share)
                cost += share * hidden;
            if (cost < least)
                (best, least) = (area.Index, cost);
        }
        return best;
    }

    // The nearest come first.
    private IEnumerable<(GridArea Area, float Distance)> FindAreas()
    {
        var (island, centre) = (_island.IsometricGrid.Size, new GridArea(_sight.Middle, GridSize.One).Center);
        return new GridArea(new GridIndex(island.U - 1, island.V - 1), island).Indices
            .Select(index => new GridArea(index, _building.Size)).Select(area => (Area: area, Distance: area.Center.DistanceTo(centre)))
            .OrderBy(static place => place.Distance);
    }

    private float? GetFlaws(GridArea area) =>
        GetStreetFlaws(area) + (_sight.Contains(area.Center) ? 0 : OutOfSight) + (_ends.IsLastClosedBy(area) ? ClosedStreet : _ends.IsClosedBy(area) ? ClosedEnd : 0);

    // Too large for rows, it stands where the player sees it and hides nothing; not beyond a river, as long as there is room on this side.
    private float? GetFlawsOfLandmark(GridArea area)
    {
        if (!_sight.Contains(area.Center) || _ends.IsClosedBy(area))
            return null;
        if (!_building.CheckForRoad || _island.IsometricGrid.ContainsDirectNeighbour(area, IsRoad))
            return 0;
        return _roadDistance.Value.FindLength(area) > 0 ? WayToStreet : null;
    }

    // Small houses stand in front of a street and leave the other side to large ones, so that all are seen. Flowers leave it to houses.
    // Nothing stands in a hole that no street can reach.
    private float? GetStreetFlaws(GridArea area)
    {
        var grid = _island.IsometricGrid;
        var hasStreet = grid.ContainsDirectNeighbour(area, IsRoad);
        if (!_building.CheckForRoad)
            return hasStreet ? TakenStreet : 0;
        if (!hasStreet)
        {
            return _roadDistance.Value.FindLength(area) switch
            {
                null => null,
                0 => OwnStreet,
                { } length => NewStreet + (NewTile * length),
            };
        }
        var isBehindStreet = InFront.Any(step => grid.GetGridObjects(area with { Index = area.Index + step }).Any(IsRoad));
        return (area.Size == GridSize.One, isBehindStreet) switch
        {
            (true, true) => WrongSide,
            (false, false) => HiddenStreet,
            _ => 0,
        };
    }

    private float GetHiddenShare(GridArea area)
    {
        var (silhouette, hidden, hides) = (new Silhouette(area), 0f, 0f);
        foreach (var other in _town)
        {
            hidden += silhouette.GetHiddenShare(other);
            hides += MathF.Max(0, other.GetHiddenShare(silhouette) - HiddenInRow);
        }
        return hides + MathF.Max(0, hidden - HiddenInRow);
    }
}
