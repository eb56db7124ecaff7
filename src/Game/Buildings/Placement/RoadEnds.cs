using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>The tiles on which the streets of an island can go on. Whoever builds there walls them up.</summary>
internal sealed class RoadEnds
{
    public static readonly GridIndex[] Steps = [new(1, 0), new(0, 1), new(-1, 0), new(0, -1)];

    private readonly IBuildingBuilderIsland _island;

    // Of each street that has any.
    private readonly List<List<GridIndex>> _waysOn = [];

    public RoadEnds(IBuildingBuilderIsland island)
    {
        _island = island;
        HashSet<GridIndex> seen = [];
        foreach (var road in island.IsometricGrid.FindGridObjects(static other => other is Road))
        {
            if (!seen.Add(road.Area.Index))
                continue;
            var waysOn = FollowStreet(road.Area.Index, seen).Select(FindWayOn).OfType<GridIndex>().ToList();
            if (waysOn.Count > 0)
                _waysOn.Add(waysOn);
        }
    }

    public bool IsClosedBy(GridArea area) => _waysOn.Exists(street => street.Exists(area.Contains));

    /// <summary>Whether a street could go on nowhere any more.</summary>
    public bool IsLastClosedBy(GridArea area) => _waysOn.Exists(street => street.TrueForAll(area.Contains));

    /// <summary>Whether a street could be laid there.</summary>
    public static bool IsFree(IBuildingBuilderIsland island, GridIndex index) => island.CanPlaceGridObject(
        new GridArea(index, GridSize.One), SurfaceType.AnyTypeOfLand, ignoreBuildable: false, ignoreObject: null);

    private List<GridIndex> FollowStreet(GridIndex start, HashSet<GridIndex> seen)
    {
        List<GridIndex> street = [start];
        for (var number = 0; number < street.Count; number++)
            street.AddRange(Steps.Select(step => street[number] + step).Where(next => IsRoad(next) && seen.Add(next)).ToArray());
        return street;
    }

    // Straight on if possible; else round the last corner that is left.
    private GridIndex? FindWayOn(GridIndex road)
    {
        var former = Steps.Where(step => IsRoad(road + step)).ToList();
        if (former.Count > 1)
            return null;
        var free = Steps.Where(step => IsFree(_island, road + step)).ToList();
        if (former.Count == 1 && free.Contains(default(GridIndex) - former[0]))
            return road - former[0];
        return free.Count == 1 ? road + free[0] : null;
    }

    private bool IsRoad(GridIndex index) => _island.IsometricGrid.GetGridObject(index) is Road;
}
