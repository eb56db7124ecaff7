using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>The free tiles on which the roads of an island can continue. A building there would block the road.</summary>
internal sealed class RoadEnds
{
    public static readonly GridIndex[] Steps = [new(1, 0), new(0, 1), new(-1, 0), new(0, -1)];

    private readonly IBuildingBuilderIsland _island;

    // One list for each network of connected roads that can continue.
    private readonly List<List<GridIndex>> _ends = [];

    public RoadEnds(IBuildingBuilderIsland island)
    {
        _island = island;
        HashSet<GridIndex> seen = [];
        foreach (var road in island.IsometricGrid.FindGridObjects(static other => other is Road))
        {
            if (!seen.Add(road.Area.Index))
                continue;
            var ends = FindConnectedRoads(road.Area.Index, seen).Select(FindEnd).OfType<GridIndex>().ToList();
            if (ends.Count > 0)
                _ends.Add(ends);
        }
    }

    public bool IsBlockedBy(GridArea area) => _ends.Exists(network => network.Exists(area.Contains));

    /// <summary>Whether a building in this area would block the last end of a road network.</summary>
    public bool IsLastBlockedBy(GridArea area) => _ends.Exists(network => network.TrueForAll(area.Contains));

    /// <summary>Whether a road could be built there.</summary>
    public static bool IsFree(IBuildingBuilderIsland island, GridIndex index) => island.CanPlaceGridObject(
        new GridArea(index, GridSize.One), SurfaceType.AnyTypeOfLand, ignoreBuildable: false, ignoreObject: null);

    private List<GridIndex> FindConnectedRoads(GridIndex start, HashSet<GridIndex> seen)
    {
        List<GridIndex> network = [start];
        for (var number = 0; number < network.Count; number++)
            network.AddRange(Steps.Select(step => network[number] + step).Where(next => IsRoad(next) && seen.Add(next)).ToArray());
        return network;
    }

    // Returns the tile straight ahead if that is free, otherwise the only free neighbour. Null if the road doesn't end here.
    private GridIndex? FindEnd(GridIndex road)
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
