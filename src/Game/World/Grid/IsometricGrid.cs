using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>
/// What stands where on one island, and what may. Tiles are found in constant time; outside the island there is nothing.
/// </summary>
public sealed class IsometricGrid : IWritableIsometricGrid, IStorable
{
    private readonly TilesData _tiles;
    private readonly IGridObject?[] _occupants;
    private readonly Dictionary<string, (IGridObject Object, GridArea Area)> _objects = [];
    private readonly List<IGridObject> _neighboursCache = [];

    public IsometricGrid(IslandId islandId, TilesData tiles)
    {
        IslandId = islandId;
        _tiles = tiles;
        _occupants = new IGridObject?[Size.Magnitude];
    }

    public event Action<IGridObject>? GridObjectAddedEvent;

    public event Action<IGridObject>? GridObjectRemovedEvent;

    public IslandId IslandId { get; }

    public GridSize Size => _tiles.Size;

    /// <inheritdoc cref="TilesData.SurfaceTypePercentages"/>
    public IReadOnlyDictionary<SurfaceType, float> SurfaceTypePercentages => _tiles.SurfaceTypePercentages;

    public bool IsWithinBounds(GridIndex index) => _tiles.IsWithinBounds(index);

    /// <summary>Whether all tiles of the area exist; true for an area without tiles.</summary>
    public bool IsWithinBounds(GridArea area) =>
        area.Size.U <= 0 || area.Size.V <= 0
        || (IsWithinBounds(area.Index) && IsWithinBounds(area.Index - new GridIndex(area.Size.U - 1, area.Size.V - 1)));

    public SurfaceType GetSurfaceType(GridIndex index) => _tiles.GetSurfaceType(index);

    public bool IsSurfaceType(GridIndex index, SurfaceType mask) => IsWithinBounds(index) && mask.Contains(GetSurfaceType(index));

    public bool IsBuildable(GridIndex index) => _tiles.IsBuildable(index);

    /// <summary>Whether anything can be built on that surface. A mask of several surfaces is never found, except all kinds of land.</summary>
    public bool HasSurfaceType(SurfaceType surfaceType) => surfaceType is SurfaceType.AnyTypeOfLand
        ? SurfaceTypePercentages.Keys.Any(surface => SurfaceType.AnyTypeOfLand.Contains(surface))
        : SurfaceTypePercentages.ContainsKey(surfaceType);

    public IGridObject? GetGridObject(GridIndex index) => IsWithinBounds(index) ? _occupants[ToPosition(index)] : null;

    public IGridObject? GetGridObject(string uniqueIdentifier) => _objects.GetValueOrDefault(uniqueIdentifier).Object;

    public bool IsOccupied(GridIndex index, IGridObject? ignoreObject = null) => GetGridObject(index) is { } occupant && occupant != ignoreObject;

    public bool ContainsGridObject() => _objects.Count > 0;

    public bool ContainsGridObject(IGridObject gridObject) => GetGridObject(gridObject.UniqueIdentifier) == gridObject;

    /// <summary>The distinct objects in an area.</summary>
    public IReadOnlyList<IGridObject> GetGridObjects(GridArea area)
    {
        var found = new List<IGridObject>();
        foreach (var index in area.Indices)
            Collect(index, found, predicate: null);
        return found;
    }

    public IGridObject? FindGridObject(Func<IGridObject, bool> predicate) => _objects.Values.FirstOrDefault(entry => predicate(entry.Object)).Object;

    public IReadOnlyList<IGridObject> FindGridObjects(Func<IGridObject, bool> predicate) =>
        [.. _objects.Values.Select(entry => entry.Object).Where(predicate)];

    /// <summary>Whether something that needs these surfaces can stand there. Only the island knows whether the land is unlocked.</summary>
    /// <param name="ignoreObject">The object that is moving: it doesn't stand in its own way.</param>
    public bool CanPlaceGridObject(GridArea area, SurfaceType surfaceType, bool ignoreBuildable, IGridObject? ignoreObject)
    {
        if (!IsWithinBounds(area))
            return false;
        foreach (var index in area.Indices)
        {
            if (!(ignoreBuildable || IsBuildable(index)) || !IsSurfaceType(index, surfaceType) || IsOccupied(index, ignoreObject))
                return false;
        }
        return true;
    }

    /// <summary>Adds the objects that touch a side of the area, not only a corner.</summary>
    public void GetDirectNeighbours(GridArea area, List<IGridObject> neighbours, Func<IGridObject, bool>? predicate = null)
    {
        var ((u, v), size) = (area.Index, area.Size);
        CollectStrip(new GridArea(new GridIndex(u, v - size.V), size with { V = 1 }), neighbours, predicate);
        CollectStrip(new GridArea(new GridIndex(u + 1, v), size with { U = 1 }), neighbours, predicate);
        CollectStrip(new GridArea(new GridIndex(u, v + 1), size with { V = 1 }), neighbours, predicate);
        CollectStrip(new GridArea(new GridIndex(u - size.U, v), size with { U = 1 }), neighbours, predicate);
    }

    public bool ContainsDirectNeighbour(GridArea area, Func<IGridObject, bool> predicate)
    {
        _neighboursCache.Clear();
        GetDirectNeighbours(area, _neighboursCache);
        return _neighboursCache.Exists(neighbour => predicate(neighbour));
    }

    void IWritableIsometricGrid.AddGridObject(IGridObject gridObject)
    {
        var (area, properties) = (gridObject.Area, gridObject.Properties);
        if (!IsWithinBounds(area))
        {
            Log.Error($"[{IslandId}] GridObject's '{gridObject}' Area {area} is out of bounds.");
            return;
        }
        if (!CanPlaceGridObject(area, properties.SurfaceType, properties.IgnoreBuildableArea, null))
        {
            Log.Error($"[{IslandId}] GridObject's '{gridObject}' Area {area} overlaps with existing object or is placed in a non-buildable area.");
            return;
        }
        Occupy(gridObject);
        gridObject.MovedEvent += OnGridObjectMoved;
        GridObjectAddedEvent?.Invoke(gridObject);
    }

    void IWritableIsometricGrid.RemoveGridObject(IGridObject gridObject)
    {
        if (!ContainsGridObject(gridObject))
        {
            Log.Error($"[{IslandId}] Grid does not contain {gridObject} at {gridObject.Area}.");
            return;
        }
        gridObject.MovedEvent -= OnGridObjectMoved;
        Vacate(gridObject);
        GridObjectRemovedEvent?.Invoke(gridObject);
    }

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        foreach (var (gridObject, _) in _objects.Values)
        {
            var node = new StorageDictionary();
            node.Set("Index", gridObject.Area.Index);
            node.Set("Mirrored", gridObject.IsFlipped);
            node.Set("ViewAssetName", gridObject.Properties.BaseKey);
            node.Set("GridTile", gridObject);
            storage.Set(gridObject.Area.Index.ToString(), node);
        }
        return storage;
    }

    private int ToPosition(GridIndex index) => index.U + (index.V * Size.U);

    private void OnGridObjectMoved(IGridObject gridObject)
    {
        var properties = gridObject.Properties;
        if (!CanPlaceGridObject(gridObject.Area, properties.SurfaceType, properties.IgnoreBuildableArea, gridObject))
            throw new ArgumentException("GridObject moved to illegal position, Overlaps with other object!");
        Vacate(gridObject);
        Occupy(gridObject);
    }

    private void Occupy(IGridObject gridObject)
    {
        _objects.Add(gridObject.UniqueIdentifier, (gridObject, gridObject.Area));
        SetOccupant(gridObject.Area, gridObject);
    }

    // By now the object may say that it stands elsewhere.
    private void Vacate(IGridObject gridObject)
    {
        _objects.Remove(gridObject.UniqueIdentifier, out var entry);
        SetOccupant(entry.Area, null);
    }

    private void SetOccupant(GridArea area, IGridObject? occupant)
    {
        foreach (var index in area.Indices)
            _occupants[ToPosition(index)] = occupant;
    }

    private void CollectStrip(GridArea strip, List<IGridObject> found, Func<IGridObject, bool>? predicate)
    {
        foreach (var index in strip.Indices)
            Collect(index, found, predicate);
    }

    private void Collect(GridIndex index, List<IGridObject> found, Func<IGridObject, bool>? predicate)
    {
        if (GetGridObject(index) is { } occupant && !found.Contains(occupant) && predicate?.Invoke(occupant) != false)
            found.Add(occupant);
    }
}
