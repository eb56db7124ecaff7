using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>
/// The roads of an island by tile, and the ways along which people, cars and boats cross each of them. The ways are worked out when roads
/// change, so agents only look up the next tile.
/// </summary>
public sealed class RoadsGrid
{
    private static readonly WalkerType[] WalkerTypes = Enum.GetValues<WalkerType>();

    private readonly Dictionary<GridIndex, RoadBase> _roads = [];
    private readonly Dictionary<(GridIndex Index, WalkerType Type), PathsCache> _paths = [];
    private readonly Dictionary<WalkerType, List<GridIndex>> _spawnableIndices =
        WalkerTypes.ToDictionary(type => type, _ => new List<GridIndex>());

    public Traffic Traffic { get; } = new();

    /// <summary>Agents find ways on it only after <see cref="UpdateWalkerPaths"/>.</summary>
    public void AddRoad(GridIndex index, RoadBase road) => _roads[index] = road;

    public void RemoveRoad(GridIndex index)
    {
        _roads.Remove(index);
        RemovePaths(index);
    }

    public RoadBase? GetRoad(GridIndex index) => _roads.GetValueOrDefault(index);

    public RoadBase? GetNeighbourRoad(GridIndex index, Direction direction) => GetRoad(index.GetNeighbour(direction));

    /// <summary>Works out all ways anew.</summary>
    public void RefreshWalkerPaths()
    {
        _paths.Clear();
        foreach (var indices in _spawnableIndices.Values)
            indices.Clear();
        foreach (var (index, road) in _roads)
            GeneratePaths(index, road);
    }

    /// <summary>Works out the ways of these tiles anew. Whoever changes a road also names its neighbours.</summary>
    public void UpdateWalkerPaths(IReadOnlyCollection<GridIndex> indices)
    {
        foreach (var index in indices)
            RemovePaths(index);
        foreach (var index in indices)
        {
            if (GetRoad(index) is { } road)
                GeneratePaths(index, road);
        }
    }

    /// <summary>The tiles on which an agent of this kind may appear.</summary>
    public IReadOnlyList<GridIndex> GetSpawnableIndices(WalkerType walkerType) => _spawnableIndices[walkerType];

    public IReadOnlyList<RoadAgentPath> GetPathsAtIndex(GridIndex index, WalkerType walkerType) =>
        _paths.GetValueOrDefault((index, walkerType))?.AllPaths ?? [];

    /// <summary>The ways that begin on this side of the tile, or in its middle.</summary>
    public IReadOnlyList<RoadAgentPath> GetPathsFromDirectionAtIndex(GridIndex index, WalkerType walkerType, Direction entry) =>
        _paths.GetValueOrDefault((index, walkerType))?.GetPathsFrom(entry) ?? [];

    private void RemovePaths(GridIndex index)
    {
        foreach (var walkerType in WalkerTypes)
        {
            if (_paths.Remove((index, walkerType)))
                _spawnableIndices[walkerType].Remove(index);
        }
    }

    private void GeneratePaths(GridIndex index, RoadBase road)
    {
        foreach (var layer in road.RoadLayers)
        {
            foreach (var (walkerType, pathType) in RoadTileAssetCollection.GetAsset(layer.RoadType).RoadPathDatas)
                RoadsGridPathGenerator.GeneratePaths(index, layer, pathType, GetOrAddPaths(index, walkerType));
        }

        // A single tile leads nowhere.
        foreach (var walkerType in WalkerTypes)
        {
            if (GetPathsAtIndex(index, walkerType).Count > 0)
                _spawnableIndices[walkerType].Add(index);
        }
    }

    private PathsCache GetOrAddPaths(GridIndex index, WalkerType walkerType) =>
        _paths.TryGetValue((index, walkerType), out var paths) ? paths : _paths[(index, walkerType)] = new PathsCache();
}
