using System.Numerics;

namespace Harborside.Game.World;

/// <summary>A position on the grid, in tiles and fractions of tiles.</summary>
public readonly record struct GridPoint(float U, float V)
{
    public GridPoint(GridIndex index)
        : this(index.U, index.V)
    {
    }

    public GridPoint(Vector2 position)
        : this(position.X, position.Y)
    {
    }

    /// <summary>The direction to the point, with a length of 1. It is zero for the point (0,0).</summary>
    public GridPoint Normalized => this / (DistanceTo(default) + 0.00005f);

    public static GridPoint operator +(GridPoint left, GridPoint right) => new(left.U + right.U, left.V + right.V);

    public static GridPoint operator +(GridPoint point, GridIndex index) => point + new GridPoint(index);

    public static GridPoint operator +(GridIndex index, GridPoint point) => new GridPoint(index) + point;

    public static GridPoint operator -(GridPoint left, GridPoint right) => new(left.U - right.U, left.V - right.V);

    public static GridPoint operator *(GridPoint point, float factor) => new(point.U * factor, point.V * factor);

    public static GridPoint operator *(float factor, GridPoint point) => point * factor;

    public static GridPoint operator /(GridPoint point, float divisor) => new(point.U / divisor, point.V / divisor);

    /// <summary>A point between two others. The share is limited to 0 and 1.</summary>
    public static GridPoint Lerp(GridPoint from, GridPoint to, float share) => from + ((to - from) * Math.Clamp(share, 0, 1));

    public float DistanceTo(GridPoint other) => (ToVector2() - other.ToVector2()).Length();

    public Vector2 ToVector2() => new(U, V);

    public override string ToString() => $"({U}, {V})";
}
