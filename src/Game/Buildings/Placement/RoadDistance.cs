using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Calculates how many road tiles are missing between a position and the existing roads.</summary>
internal sealed class RoadDistance
{
    // In tiles. A free area without a connection to the existing roads, for example beyond a river, has space for buildings and a separate
    // road if it is at least this large. Smaller areas count as unreachable.
    private const int MinSeparateArea = 24;

    private readonly IBuildingBuilderIsland _island;
    private readonly Dictionary<GridIndex, int> _lengths = [];

    public RoadDistance(IBuildingBuilderIsland island)
    {
        _island = island;
        FloodFill(island.GridObjectCollection.Roads.Select(road => road.Area.Index), static length => length + 1);
        HashSet<GridIndex> unreachable = [];
        var size = island.IsometricGrid.Size;
        foreach (var index in new GridArea(new GridIndex(size.U - 1, size.V - 1), size).Indices)
        {
            if (_lengths.ContainsKey(index) || unreachable.Contains(index) || !RoadEnds.IsFree(island, index))
                continue;
            _lengths.Add(index, 0);
            var region = FloodFill([index], static length => length);
            if (region.Count >= MinSeparateArea)
                continue;
            unreachable.UnionWith(region);
            region.ForEach(tile => _lengths.Remove(tile));
        }
    }

    /// <summary>Returns 0 if the position needs a separate road, and null if no road can reach it.</summary>
    public int? CountMissingTiles(GridArea area)
    {
        int? shortest = null;
        foreach (var index in area.Indices)
        {
            foreach (var step in RoadEnds.Steps)
            {
                if (!area.Contains(index + step) && _lengths.TryGetValue(index + step, out var length) && !(length >= shortest))
                    shortest = length;
            }
        }
        return shortest;
    }

    /// <returns>The given tiles and all tiles that were reached from them.</returns>
    private List<GridIndex> FloodFill(IEnumerable<GridIndex> starts, Func<int, int> getNext)
    {
        List<GridIndex> reached = [.. starts];
        for (var number = 0; number < reached.Count; number++)
        {
            var length = getNext(_lengths.GetValueOrDefault(reached[number]));
            foreach (var step in RoadEnds.Steps)
            {
                var next = reached[number] + step;
                if (!_lengths.ContainsKey(next) && RoadEnds.IsFree(_island, next))
                {
                    _lengths.Add(next, length);
                    reached.Add(next);
                }
            }
        }
        return reached;
    }
}
