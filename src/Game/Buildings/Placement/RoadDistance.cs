using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>How many tiles of street the player would have to lay to reach a place from the streets that are there.</summary>
internal sealed class RoadDistance
{
    // Room for some houses and a street of their own, such as beyond a river. What is smaller is a hole.
    private const int SmallestField = 24;

    private readonly IBuildingBuilderIsland _island;
    private readonly Dictionary<GridIndex, int> _lengths = [];

    public RoadDistance(IBuildingBuilderIsland island)
    {
        _island = island;
        Spread(island.GridObjectCollection.Roads.Select(road => road.Area.Index), static length => length + 1);
        HashSet<GridIndex> holes = [];
        var size = island.IsometricGrid.Size;
        foreach (var index in new GridArea(new GridIndex(size.U - 1, size.V - 1), size).Indices)
        {
            if (_lengths.ContainsKey(index) || holes.Contains(index) || !RoadEnds.IsFree(island, index))
                continue;
            _lengths.Add(index, 0);
            var field = Spread([index], static length => length);
            if (field.Count >= SmallestField)
                continue;
            holes.UnionWith(field);
            field.ForEach(tile => _lengths.Remove(tile));
        }
    }

    /// <summary>0 where a street of its own can begin; null for a hole that no street can reach.</summary>
    public int? FindLength(GridArea area)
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

    /// <returns>Whence it began, and all tiles that it reached.</returns>
    private List<GridIndex> Spread(IEnumerable<GridIndex> starts, Func<int, int> getNext)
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
