using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>
/// Base of everything that stands on a grid. A tile is created with its position, added to the grid by <see cref="AddToIsland"/> and
/// removed by <see cref="Destroy"/>. It always writes its state into the same node of the save; subclasses use the node too.
/// </summary>
/// <typeparam name="TIsland">The kind of island on which it can stand.</typeparam>
public abstract class GridTile<TIsland> : IGridObject<TIsland>
    where TIsland : class, IBaseIsland
{
    private const string MirroredKey = "Mirrored";
    private const string UniqueIdentifierKey = "UniqueIdentifier";

    private readonly StorageDictionary _storage;
    private string? _uniqueIdentifier;

    protected GridTile(StorageDictionary storage, IGridTileProperties properties, GridIndex index)
    {
        _storage = storage;
        Properties = properties;
        _uniqueIdentifier = storage.Get<string?>(UniqueIdentifierKey, null);
        Area = new GridArea(index, properties.Size);
        IsFlipped = storage.Get(MirroredKey, false);
    }

    public event Action<IGridObject>? MovedEvent;

    public event Action<IGridObject>? FlippedEvent;

    public IGridTileProperties Properties { get; }

    public string UniqueIdentifier => _uniqueIdentifier ??= Guid.NewGuid().ToString();

    public GridArea Area { get; private set; }

    public bool IsFlipped { get; private set; }

    /// <summary>The island on which the tile stands. It remains set after the tile has left the grid.</summary>
    public TIsland? Island { get; private set; }

    public IslandId IslandId => Island?.IslandId ?? IslandId.None;

    /// <summary>Whether the tile's island is active.</summary>
    public bool IsActive => Island is { IsActive: true };

    /// <summary>False for objects that are shown on the island without occupying tiles, such as the preview of a road.</summary>
    protected virtual bool CanAddToGrid => true;

    private IWritableIsometricGrid? Grid => CanAddToGrid ? Island?.IsometricGrid : null;

    public void AddToIsland(TIsland? island)
    {
        var (previous, previousGrid) = (Island, Grid);
        Island = island;
        OnIslandChanged(previous, island);
        previousGrid?.RemoveGridObject(this);
        if (island == null)
            Destroy();
        else
            Grid?.AddGridObject(this);
    }

    public void MoveTo(GridIndex index)
    {
        Area = Area with { Index = index };
        OnMoved();
        MovedEvent?.Invoke(this);
    }

    public void Flip(bool flipped)
    {
        if (IsFlipped == flipped)
            return;
        IsFlipped = flipped;
        FlippedEvent?.Invoke(this);
    }

    public void Destroy()
    {
        OnDestroyed();
        Grid?.RemoveGridObject(this);
    }

    public virtual void UpdateWithNeighbours()
    {
    }

    public virtual void OnPressDown(Vector2 position)
    {
    }

    public virtual void OnPressUp()
    {
    }

    public virtual void OnPressed()
    {
    }

    public virtual void OnLongPressed()
    {
    }

    public virtual void OnDrag(Vector2 position)
    {
    }

    public virtual StorageDictionary Serialize()
    {
        _storage.Set(MirroredKey, IsFlipped);
        _storage.Set(UniqueIdentifierKey, UniqueIdentifier);
        return _storage;
    }

    public override string ToString() => Properties.BaseKey;

    /// <summary>Called before the tile is removed from the grid of the previous island and added to that of the current one.</summary>
    protected virtual void OnIslandChanged(TIsland? previous, TIsland? current)
    {
    }

    protected virtual void OnMoved()
    {
    }

    protected virtual void OnDestroyed()
    {
    }
}
