using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>
/// The roads of an island by tile, and the paths of people, cars and boats across each of them. The paths are calculated when roads change,
/// so that agents only have to look them up.
/// </summary>
public sealed class RoadsGrid
{
    private static readonly WalkerType[] WalkerTypes = Enum.GetValues<WalkerType>();

    private readonly Dictionary<GridIndex, RoadBase> _roads = [];
    private readonly Dictionary<(GridIndex Index, WalkerType Type), PathsCache> _paths = [];
    private readonly Dictionary<WalkerType, List<GridIndex>> _spawnableIndices =
        WalkerTypes.ToDictionary(type => type, _ => new List<GridIndex>());

    public Traffic Traffic { get; } = new();

    /// <summary>Adds a road. Agents can use it after <see cref="UpdateWalkerPaths"/>.</summary>
    public void AddRoad(GridIndex index, RoadBase road) => _roads[index] = road;

    public void RemoveRoad(GridIndex index)
    {
        _roads.Remove(index);
        RemovePaths(index);
    }

    public RoadBase? GetRoad(GridIndex index) => _roads.GetValueOrDefault(index);

    public RoadBase? GetNeighbourRoad(GridIndex index, Direction direction) => GetRoad(index.GetNeighbour(direction));

    /// <summary>Calculates all paths again.</summary>
    public void RefreshWalkerPaths()
    {
        _paths.Clear();
        foreach (var indices in _spawnableIndices.Values)
            indices.Clear();
        foreach (var (index, road) in _roads)
            GeneratePaths(index, road);
    }

    /// <summary>Calculates the paths of these tiles again. After changing a road, the caller also has to pass its neighbours.</summary>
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

    /// <summary>The tiles on which an agent of this type can appear.</summary>
    public IReadOnlyList<GridIndex> GetSpawnableIndices(WalkerType walkerType) => _spawnableIndices[walkerType];

    public IReadOnlyList<RoadAgentPath> GetPathsAtIndex(GridIndex index, WalkerType walkerType) =>
        _paths.GetValueOrDefault((index, walkerType))?.AllPaths ?? [];

    /// <summary>The paths that begin on this side of the tile, or in its centre.</summary>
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

        // A road tile without neighbours has no paths.
        foreach (var walkerType in WalkerTypes)
        {
            if (GetPathsAtIndex(index, walkerType).Count > 0)
                _spawnableIndices[walkerType].Add(index);
        }
    }

    private PathsCache GetOrAddPaths(GridIndex index, WalkerType walkerType) =>
        _paths.TryGetValue((index, walkerType), out var paths) ? paths : _paths[(index, walkerType)] = new PathsCache();
}
