using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>One tile. U grows to the lower right of the screen, V to the lower left; (0,0) is the top corner of the island.</summary>
public readonly record struct GridIndex(int U, int V) : IStorable
{
    public static readonly GridIndex Invalid = new(-1, -1);

    /// <summary>The tile in which a point lies.</summary>
    public GridIndex(GridPoint point)
        : this((int)MathF.Floor(point.U), (int)MathF.Floor(point.V))
    {
    }

    public GridIndex(StorageDictionary storage)
        : this(storage.Get(nameof(U), -1), storage.Get(nameof(V), -1))
    {
    }

    public bool IsInvalid => U < 0 || V < 0;

    public static GridIndex operator +(GridIndex left, GridIndex right) => new(left.U + right.U, left.V + right.V);

    public static GridIndex operator -(GridIndex left, GridIndex right) => new(left.U - right.U, left.V - right.V);

    /// <summary>The tile one step away; two directions make a diagonal step.</summary>
    public GridIndex GetNeighbour(Direction direction) => new(
        U + (direction.HasFlag(Direction.NW) ? -1 : direction.HasFlag(Direction.SE) ? 1 : 0),
        V + (direction.HasFlag(Direction.NE) ? -1 : direction.HasFlag(Direction.SW) ? 1 : 0));

    /// <summary>Where to go first to reach the target.</summary>
    public Direction GetSingleMoveDirection(GridIndex target) =>
        target.U < U ? Direction.NW
        : target.U > U ? Direction.SE
        : target.V < V ? Direction.NE
        : target.V > V ? Direction.SW
        : Direction.None;

    /// <summary>Adds the four neighbours.</summary>
    public void CollectIndicesAroundNonAlloc(ICollection<GridIndex> indices)
    {
        indices.Add(GetNeighbour(Direction.NE));
        indices.Add(GetNeighbour(Direction.NW));
        indices.Add(GetNeighbour(Direction.SE));
        indices.Add(GetNeighbour(Direction.SW));
    }

    public StorageDictionary Serialize()
    {
        var storage = new StorageDictionary();
        storage.Set(nameof(U), U);
        storage.Set(nameof(V), V);
        return storage;
    }

    /// <summary>Saves use it as a key.</summary>
    public override string ToString() => $"({U},{V})";
}

public static class GridIndexStorageExtensions
{
    /// <summary>The stored tile, or the invalid one.</summary>
    public static GridIndex GetGridIndex(this StorageDictionary storage, string key) =>
        storage.TryGetStorageDict(key, out var node) ? new GridIndex(node) : GridIndex.Invalid;

    /// <summary>Stores no invalid tile.</summary>
    public static void SetGridIndex(this StorageDictionary storage, string key, GridIndex index)
    {
        if (index.IsInvalid)
            storage.Remove(key);
        else
            storage.Set(key, index);
    }
}
