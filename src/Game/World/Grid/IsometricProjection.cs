using System.Numerics;

namespace Harborside.Game.World;

/// <summary>
/// Where the grid lies on the screen: x to the right, y upwards. Things that stand on tiles are placed by their front corner; what moves
/// freely counts from the back corners of the tiles, which is one tile off on both axes.
/// </summary>
public static class IsometricProjection
{
    /// <summary>The size of a tile, twice as wide as high.</summary>
    public static readonly Vector2 ElementSize = new(100, 50);

    /// <summary>The place of an area's front corner, its centre or any other of its points.</summary>
    public static Vector2 GridPointToLocalPosition(GridPoint point) =>
        new((point.U - point.V) * ElementSize.X / 2, (-(point.U + point.V) * ElementSize.Y / 2) - ElementSize.Y);

    /// <summary>The point whose <see cref="GridIndex"/> is the tile at this place.</summary>
    public static GridPoint LocalPositionToGridPoint(Vector2 position) =>
        new((position.X / ElementSize.X) - (position.Y / ElementSize.Y), (-position.Y / ElementSize.Y) - (position.X / ElementSize.X));

    /// <summary>The rectangle around a whole grid.</summary>
    public static Rect GetBounds(GridSize size)
    {
        var half = ElementSize / 2;
        return new Rect(-size.V * half.X, -(size.U + size.V) * half.Y, (size.U + size.V) * half.X, (size.U + size.V) * half.Y);
    }

    /// <summary>What is drawn later hides what is behind it. Right only for things as long as they are wide.</summary>
    public static int GetSortingOrder(GridPoint frontCorner, GridSize size) => (int)((frontCorner.U + frontCorner.V - size.U) * 10);

    /// <summary>For what moves freely: before all that stands on or behind its tile, and behind all that stands before that.</summary>
    public static int GetSortingOrder(GridPoint place)
    {
        var tile = new GridPoint(new GridIndex(place));
        var depth = (place.U - tile.U + place.V - tile.V) / 2;
        return GetSortingOrder(tile, new GridSize(1, 1)) + (int)(depth * 10);
    }
}
