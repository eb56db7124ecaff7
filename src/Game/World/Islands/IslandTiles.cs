using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>
/// Creates everything on the grid of an island, from the save or new. Saved objects that the game data doesn't know, or that can't stand at
/// their position, stay in the save and are tried again at the next start.
/// </summary>
/// <param name="createTile">Creates a tile for this kind of island; returns null if it can't stand there.</param>
public sealed class IslandTiles<TIsland>(
    TIsland island, IGridTilePropertiesList propertiesList,
    Func<StorageDictionary, IGridTileProperties, GridIndex, BuildingObtainSource, IGridObject<TIsland>?> createTile)
    where TIsland : BaseIsland
{
    private readonly GridObjectInitializationQueue<TIsland> _queue = new(island);
    private readonly List<StorageDictionary> _unreadable = [];

    public void Add(IGridObject<TIsland> gridObject)
    {
        _queue.Enqueue(gridObject);
        _queue.HandleQueue();
    }

    /// <summary>Creates and adds an object that the game places by itself. Returns null if it can't stand there.</summary>
    public IGridObject? Place(IGridTileProperties properties, GridIndex index)
    {
        if (!HasRoomFor(properties, new GridArea(index, properties.Size))
            || createTile(new StorageDictionary(), properties, index, BuildingObtainSource.SpecialBuilding) is not { } gridObject)
            return null;
        Add(gridObject);
        return gridObject;
    }

    /// <summary>Creates and adds a road. The road keeps the list of layers.</summary>
    public Road? PlaceRoad(RoadProperties properties, GridIndex index, IReadOnlyList<RoadLayer> layers)
    {
        if (createTile(new StorageDictionary(), properties, index, BuildingObtainSource.Road) is not { } gridObject || gridObject is not Road road)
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
            if (IsObsoleteScenery(node))
                continue;
            if (LoadTile(node) is { } gridObject)
            {
                // The map has changed since the game was saved, so this scenery is replaced.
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

    /// <summary>Adds the buildings and roads that a new player finds on the island.</summary>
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

    /// <summary>Adds the saved objects that couldn't be loaded. Call this after the grid has been written to the node.</summary>
    public void SaveUnreadable(StorageDictionary grid)
    {
        for (var index = 0; index < _unreadable.Count; index++)
            grid.Set($"unreadable {index}", _unreadable[index]);
    }

    private bool HasRoomFor(IGridTileProperties properties, GridArea area) =>
        island.IsometricGrid.CanPlaceGridObject(area, properties.SurfaceType, properties.IgnoreBuildableArea, null);

    // Scenery of older versions that the game data no longer has is replaced, too. Unlike what the player owns, it stores nothing of its own.
    private bool IsObsoleteScenery(StorageDictionary node) =>
        propertiesList.GetGridTileProperties(node.Get("ViewAssetName", "")) == null
        && node.GetStorageDict("GridTile").InternalDictionary.Keys.All(static key => key is "Mirrored" or "UniqueIdentifier");

    private IGridObject<TIsland>? LoadTile(StorageDictionary node)
    {
        var baseKey = node.Get("ViewAssetName", "");
        if (propertiesList.GetGridTileProperties(baseKey) is { } properties)
            return createTile(node.GetStorageDict("GridTile"), properties, node.GetGridIndex("Index"), BuildingObtainSource.Unknown);
        if (island is not VisitingIsland)
            Log.Error($"[{island.IslandId}] The game data has no '{baseKey}'. It stays in the save.");
        return null;
    }
}
