using System.Numerics;

namespace Harborside.Game.World;

/// <summary>
/// Converts between positions on the grid and local positions of the island, with x to the right and y upwards. Objects on tiles are
/// positioned by their front corner. Moving objects are positioned relative to the back corners of tiles, which is one tile off on both
/// axes.
/// </summary>
public sealed partial class IsometricGridView
{
    /// <summary>The size of a tile in local units. Tiles are twice as wide as high.</summary>
    public static readonly Vector2 ElementSize = new(100, 50);

    /// <summary>The local position of a point, such as the front corner or the centre of an area.</summary>
    public static Vector2 GridPointToLocalPosition(GridPoint point) =>
        new((point.U - point.V) * ElementSize.X / 2, (-(point.U + point.V) * ElementSize.Y / 2) - ElementSize.Y);

    /// <summary>The local position of the front corner of an area.</summary>
    public static Vector2 GridIndexToLocalPosition(GridIndex index) => GridPointToLocalPosition(new GridPoint(index));

    /// <summary>The point at a local position. Its <see cref="GridIndex"/> is the tile at this position.</summary>
    public static GridPoint LocalPositionToGridPoint(Vector2 position) =>
        new((position.X / ElementSize.X) - (position.Y / ElementSize.Y), (-position.Y / ElementSize.Y) - (position.X / ElementSize.X));

    /// <summary>The tile at a local position.</summary>
    public static GridIndex LocalPositionToGridIndex(Vector2 position) => new(LocalPositionToGridPoint(position));

    /// <summary>The bounding box of a whole grid.</summary>
    public static Rect GetBounds(GridSize size)
    {
        var half = ElementSize / 2;
        return new Rect(-size.V * half.X, -(size.U + size.V) * half.Y, (size.U + size.V) * half.X, (size.U + size.V) * half.Y);
    }
}
