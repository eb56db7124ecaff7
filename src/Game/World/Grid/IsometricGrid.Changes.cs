using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>Adds, moves, removes and saves the objects.</summary>
public sealed partial class IsometricGrid
{
    private readonly StorageDictionary _storage = new();

    public event Action<IGridObject>? GridObjectAddedEvent;

    public event Action<IGridObject>? GridObjectRemovedEvent;

    /// <summary>Raised after an object on the grid was moved or flipped.</summary>
    public event Action<IGridObject>? GridObjectMovedEvent;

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
            Log.Error(
                $"[{IslandId}] GridObject's '{gridObject}' Area {area} "
                + "overlaps with existing object or is placed in a non-buildable area.");
            return;
        }
        if (_objects.ContainsKey(gridObject.UniqueIdentifier))
        {
            Log.Error($"[{IslandId}] GridObject's '{gridObject}' UniqueIdentifier {gridObject.UniqueIdentifier} is taken.");
            return;
        }
        Occupy(gridObject);
        gridObject.MovedEvent += OnGridObjectMoved;
        gridObject.FlippedEvent += OnGridObjectFlipped;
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
        gridObject.FlippedEvent -= OnGridObjectFlipped;
        Vacate(gridObject);
        GridObjectRemovedEvent?.Invoke(gridObject);
    }

    /// <summary>Reuses the nodes of the last save, so that saving is fast if little has changed in the town.</summary>
    public StorageDictionary Serialize()
    {
        // Cleared only now, not when objects move: if a save fails, the game continues with the nodes of the last one, which must be
        // complete.
        _storage.InternalDictionary.Clear();
        foreach (var entry in _objects.Values)
        {
            if (entry.Node == null)
            {
                entry.Node = new StorageDictionary();
                entry.Node.Set("Index", entry.Area.Index);
                entry.Node.Set("ViewAssetName", entry.Object.Properties.BaseKey);
            }
            entry.Node.Set("Mirrored", entry.Object.IsFlipped);
            entry.Node.Set("GridTile", entry.Object);
            _storage.Set(entry.Key, entry.Node);
        }
        return _storage;
    }

    private void OnGridObjectMoved(IGridObject gridObject)
    {
        var properties = gridObject.Properties;
        if (!CanPlaceGridObject(gridObject.Area, properties.SurfaceType, properties.IgnoreBuildableArea, gridObject))
            throw new ArgumentException("GridObject moved to illegal position, Overlaps with other object!");
        Vacate(gridObject);
        Occupy(gridObject);
        GridObjectMovedEvent?.Invoke(gridObject);
    }

    private void OnGridObjectFlipped(IGridObject gridObject) => GridObjectMovedEvent?.Invoke(gridObject);

    private void Occupy(IGridObject gridObject)
    {
        _objects.Add(gridObject.UniqueIdentifier, new Entry(gridObject, gridObject.Area));
        SetOccupant(gridObject.Area, gridObject);
    }

    // Uses the stored area, because the object's own area may already be the new one.
    private void Vacate(IGridObject gridObject)
    {
        _objects.Remove(gridObject.UniqueIdentifier, out var entry);
        SetOccupant(entry!.Area, null);
    }

    private void SetOccupant(GridArea area, IGridObject? occupant)
    {
        foreach (var index in area.Indices)
            _occupants[ToPosition(index)] = occupant;
    }

    private sealed class Entry(IGridObject gridObject, GridArea area)
    {
        public IGridObject Object => gridObject;

        public GridArea Area => area;

        public string Key { get; } = area.Index.ToString();

        /// <summary>The saved state; null until the object is saved at this position for the first time.</summary>
        public StorageDictionary? Node { get; set; }
    }
}
