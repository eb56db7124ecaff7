namespace Harborside.Game.World;

/// <summary>
/// A rectangle of tiles. Its index is the front corner: the tile with the largest U and V, which is the lowest on the screen.
/// </summary>
public readonly record struct GridArea(GridIndex Index, GridSize Size)
{
    public GridPoint Center => new GridPoint(Index) - Size.Half;

    /// <summary>The back corner, which is the highest on the screen.</summary>
    public GridPoint Top => new(Index.U - Size.U, Index.V - Size.V);

    public GridPoint Left => new(Index.U - Size.U, Index.V);

    public GridPoint Right => new(Index.U, Index.V - Size.V);

    /// <summary>The tiles of the area, from the back row to the front row.</summary>
    public GridTiles Indices => new(this);

    /// <summary>Whether another area lies completely inside this one.</summary>
    public bool IsWithinBounds(GridArea other) =>
        other.Index.U <= Index.U && other.Index.U - other.Size.U >= Index.U - Size.U
        && other.Index.V <= Index.V && other.Index.V - other.Size.V >= Index.V - Size.V;

    public bool IsWithinBounds(GridIndex index) => IsWithinBounds(new GridArea(index, GridSize.One));

    public bool IsWithinBounds(GridPoint point) => IsWithinBounds(new GridIndex(point));

    /// <summary>Whether both areas have a tile in common.</summary>
    public bool IsOverlapping(GridArea other) =>
        other.Index.U > Index.U - Size.U && other.Index.U - other.Size.U < Index.U
        && other.Index.V > Index.V - Size.V && other.Index.V - other.Size.V < Index.V;

    /// <summary>Whether the tile belongs to the area and can exist on a grid.</summary>
    public bool IsOverlapping(GridIndex index) => !index.IsInvalid && IsWithinBounds(index);

    /// <inheritdoc cref="IsOverlapping(GridIndex)"/>
    public bool IsOverlapping(GridPoint point) => IsOverlapping(new GridIndex(point));

    public override string ToString() => $"({Index};{Size})";
}
