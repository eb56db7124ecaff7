using System.Numerics;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>
/// The position of a tile. U increases to the lower right of the screen, V to the lower left; (0,0) is the top corner of the island.
/// </summary>
public readonly record struct GridIndex(int U, int V) : IStorable
{
    public static readonly GridIndex Invalid = new(-1, -1);

    /// <summary>The tile that contains a point.</summary>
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

    /// <summary>The adjacent tile; two directions together give a diagonal neighbour.</summary>
    public GridIndex GetNeighbour(Direction direction) => new(
        U + (direction.HasFlag(Direction.NW) ? -1 : direction.HasFlag(Direction.SE) ? 1 : 0),
        V + (direction.HasFlag(Direction.NE) ? -1 : direction.HasFlag(Direction.SW) ? 1 : 0));

    /// <summary>Whether both tiles share a side.</summary>
    public bool IsNeighbour(GridIndex other) => Math.Abs(U - other.U) + Math.Abs(V - other.V) == 1;

    public Vector2 ToVector2() => new(U, V);

    /// <summary>The direction of the first step towards the target.</summary>
    public Direction GetSingleMoveDirection(GridIndex target) =>
        target.U < U ? Direction.NW
        : target.U > U ? Direction.SE
        : target.V < V ? Direction.NE
        : target.V > V ? Direction.SW
        : Direction.None;

    /// <summary>Adds the four adjacent tiles to the collection.</summary>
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

    /// <summary>Also the key of tiles in saves, so the format must not change.</summary>
    public override string ToString() => $"({U},{V})";
}
