using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>How many tiles of street the player would have to lay to reach a place from the streets that are there.</summary>
internal sealed class NewStreets
{
    private readonly Dictionary<GridIndex, int> _lengths = [];

    public NewStreets(IBuildingBuilderIsland island)
    {
        var ends = new Queue<GridIndex>(island.GridObjectCollection.Roads.Select(road => road.Area.Index));
        while (ends.TryDequeue(out var end))
        {
            var length = _lengths.GetValueOrDefault(end) + 1;
            foreach (var step in StreetEnds.Steps)
            {
                if (!_lengths.ContainsKey(end + step) && StreetEnds.IsFree(island, end + step))
                {
                    _lengths.Add(end + step, length);
                    ends.Enqueue(end + step);
                }
            }
        }
    }

    /// <summary>Null for a hole that no street can reach.</summary>
    public int? FindLength(GridArea area)
    {
        int? shortest = null;
        foreach (var index in area.Indices)
        {
            foreach (var step in StreetEnds.Steps)
            {
                if (!area.Contains(index + step) && _lengths.TryGetValue(index + step, out var length) && !(length >= shortest))
                    shortest = length;
            }
        }
        return shortest;
    }
}
