using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>
/// Base of everything that stands on a grid. It is made for a place, gets there with <see cref="AddToIsland"/> and leaves with
/// <see cref="Destroy"/>. Its node of the save is kept for life; subclasses write into it, too.
/// </summary>
/// <typeparam name="TIsland">The kind of island it can stand on.</typeparam>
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

    /// <summary>The island it stands on. It stays known when the tile has left the grid.</summary>
    public TIsland? Island { get; private set; }

    public IslandId IslandId => Island?.IslandId ?? IslandId.None;

    /// <summary>Whether its island is in play.</summary>
    public bool IsActive => Island is { IsActive: true };

    /// <summary>False for what only looks as if it stood there.</summary>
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

    /// <summary>Called between two islands: it has left the grid of neither and entered that of none.</summary>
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
