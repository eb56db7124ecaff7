using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>
/// Brings everything on the grid of an island, from the save or new. What the game data has no place for stays in the save, and is tried
/// again with the next version.
/// </summary>
/// <param name="createTile">Makes a tile of the kind that stands on such islands; null for what can't.</param>
public sealed class IslandTiles<TIsland>(
    TIsland island, IGridTilePropertiesList propertiesList,
    Func<StorageDictionary, IGridTileProperties, GridIndex, BuildingObtainSource, IGridObject<TIsland>?> createTile)
    where TIsland : BaseIsland
{
    private readonly GridObjectInitializationQueue<TIsland> _queue = new(island);
    private readonly List<StorageDictionary> _unreadable = [];

    /// <summary>Makes something new, which doesn't stand anywhere yet.</summary>
    public IGridObject<TIsland>? Create(IGridTileProperties properties, GridIndex index, BuildingObtainSource source) =>
        createTile(new StorageDictionary(), properties, index, source);

    public void Add(IGridObject<TIsland> gridObject)
    {
        _queue.Enqueue(gridObject);
        _queue.HandleQueue();
    }

    /// <summary>Puts down what the game itself places. Null when it can't stand there.</summary>
    public IGridObject? Place(IGridTileProperties properties, GridIndex index)
    {
        if (!HasRoomFor(properties, new GridArea(index, properties.Size))
            || Create(properties, index, BuildingObtainSource.SpecialBuilding) is not { } gridObject)
            return null;
        Add(gridObject);
        return gridObject;
    }

    /// <summary>The layers become the road's own.</summary>
    public Road? PlaceRoad(RoadProperties properties, GridIndex index, IReadOnlyList<RoadLayer> layers)
    {
        if (Create(properties, index, BuildingObtainSource.Road) is not { } gridObject || gridObject is not Road road)
            return null;
        road.SetRoadLayers(layers);
        Add(gridObject);
        return road;
    }

    public void Load(StorageDictionary grid)
    {
        var nodes = new Dictionary<IGridObject, StorageDictionary>();
        foreach (var key in grid.InternalDictionary.Keys.ToList())
        {
            var node = grid.GetStorageDict(key);
            if (LoadTile(node) is { } gridObject)
            {
                // The ground has changed since. Something else grows there now.
                if (gridObject is Scenery && !HasRoomFor(gridObject.Properties, gridObject.Area))
                    continue;
                nodes.Add(gridObject, node);
                _queue.Enqueue(gridObject);
            }
            else
            {
                _unreadable.Add(node);
            }
        }
        _unreadable.AddRange(_queue.HandleQueue().Select(refused => nodes[refused]));
    }

    /// <summary>Adds what stands on a new player's island.</summary>
    public void AddStartingBuildings()
    {
        foreach (var building in island.IslandSetup.StartingBuildings)
        {
            var node = new StorageDictionary();
            if (building.Storage == "")
                node.SetEnum(Building.StateKey, BuildingState.Normal);
            else
                StorageController.StringToStorage(building.Storage, out node);
            if (propertiesList.GetGridTileProperties(building.BaseKey) is not { } properties
                || createTile(node, properties, building.Index, BuildingObtainSource.Initial) is not { } gridObject)
                continue;
            gridObject.Flip(building.IsFlipped);
            _queue.Enqueue(gridObject);
        }
        _queue.HandleQueue();
    }

    /// <summary>Called when all that stands on the grid is in the node.</summary>
    public void SaveUnreadable(StorageDictionary grid)
    {
        for (var index = 0; index < _unreadable.Count; index++)
            grid.Set($"unreadable {index}", _unreadable[index]);
    }

    private bool HasRoomFor(IGridTileProperties properties, GridArea area) =>
        island.IsometricGrid.CanPlaceGridObject(area, properties.SurfaceType, properties.IgnoreBuildableArea, null);

    private IGridObject<TIsland>? LoadTile(StorageDictionary node)
    {
        var baseKey = node.Get("ViewAssetName", "");
        if (propertiesList.GetGridTileProperties(baseKey) is { } properties)
            return createTile(node.GetStorageDict("GridTile"), properties, node.GetGridIndex("Index"), BuildingObtainSource.Unknown);
        Log.Error($"[{island.IslandId}] The game data has no '{baseKey}'. It stays in the save.");
        return null;
    }
}
