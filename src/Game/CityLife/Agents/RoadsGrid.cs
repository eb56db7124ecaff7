using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>The roads of an island by tile, and the ways along which people, cars and boats cross each of them.</summary>
public sealed class RoadsGrid
{
    private readonly Dictionary<GridIndex, RoadBase> _roads = [];

    /// <summary>Agents find ways on it only after <see cref="UpdateWalkerPaths"/>.</summary>
    public void AddRoad(GridIndex index, RoadBase road) => _roads[index] = road;

    public void RemoveRoad(GridIndex index) => _roads.Remove(index);

    public RoadBase? GetRoad(GridIndex index) => _roads.GetValueOrDefault(index);

    public RoadBase? GetNeighbourRoad(GridIndex index, Direction direction) => GetRoad(index.GetNeighbour(direction));

    /// <summary>Works out all ways anew.</summary>
    public void RefreshWalkerPaths()
    {
    }

    /// <summary>Works out the ways of these tiles anew.</summary>
    public void UpdateWalkerPaths(IReadOnlyCollection<GridIndex> indices)
    {
    }
}
