using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>How everything gets on the grid of an island, from the save or new.</summary>
public sealed partial class Island
{
    public IGridObject? CreateAutoPlacedGridTile(IGridTileProperties properties, GridIndex index)
    {
        var area = new GridArea(index, properties.Size);
        if (!IsometricGrid.CanPlaceGridObject(area, properties.SurfaceType, properties.IgnoreBuildableArea, null))
            return null;
        var gridObject = CreateGridTile(new StorageDictionary(), properties, index, BuildingObtainSource.SpecialBuilding);
        if (gridObject != null)
            AddGridTile(gridObject);
        return gridObject;
    }

    private IGridObject<Island>? CreateGridTile(
        StorageDictionary node, IGridTileProperties properties, GridIndex index, BuildingObtainSource source) =>
        _dependencies.IslandGridTileFactory.DeserializeGridTile(node, properties, index, source);

    private void AddGridTile(IGridObject<Island> gridObject)
    {
        _initializationQueue.Enqueue(gridObject);
        _initializationQueue.HandleQueue();
    }

    private void LoadGrid(StorageDictionary storage)
    {
        if (storage.TryGetStorageDict(IsometricGridKey, out var grid))
            LoadGridObjects(grid);
        else
            AddStartingBuildings();
        RoadsGrid.RefreshWalkerPaths();
    }

    private void LoadGridObjects(StorageDictionary grid)
    {
        var nodes = new Dictionary<IGridObject, StorageDictionary>();
        foreach (var key in grid.InternalDictionary.Keys.ToList())
        {
            var node = grid.GetStorageDict(key);
            if (LoadGridObject(node) is { } gridObject)
            {
                nodes.Add(gridObject, node);
                _initializationQueue.Enqueue(gridObject);
            }
            else
            {
                _unreadableGridObjects.Add(node);
            }
        }
        _unreadableGridObjects.AddRange(_initializationQueue.HandleQueue().Select(refused => nodes[refused]));
    }

    private IGridObject<Island>? LoadGridObject(StorageDictionary node)
    {
        var baseKey = node.Get("ViewAssetName", "");
        if (_dependencies.BuildingPropertiesList.GetGridTileProperties(baseKey) is { } properties)
            return CreateGridTile(node.GetStorageDict("GridTile"), properties, node.GetGridIndex("Index"), BuildingObtainSource.Unknown);
        Log.Error($"[{IslandId}] The game data has no '{baseKey}'. It stays in the save.");
        return null;
    }

    // What the game data doesn't know today, or has no room for, it may know again tomorrow.
    private void SaveUnreadableGridObjects(StorageDictionary grid)
    {
        for (var index = 0; index < _unreadableGridObjects.Count; index++)
            grid.Set($"unreadable {index}", _unreadableGridObjects[index]);
    }

    private void AddStartingBuildings()
    {
        foreach (var building in IslandSetup.StartingBuildings)
        {
            var node = new StorageDictionary();
            node.SetEnum(Building.StateKey, BuildingState.Normal);
            if (_dependencies.BuildingPropertiesList.GetGridTileProperties(building.BaseKey) is not { } properties
                || CreateGridTile(node, properties, building.Index, BuildingObtainSource.Initial) is not { } gridObject)
                continue;
            gridObject.Flip(building.IsFlipped);
            _initializationQueue.Enqueue(gridObject);
        }
        _initializationQueue.HandleQueue();
    }
}
