using System.Numerics;

namespace Harborside.Engine;

/// <summary>A rectangle with y up: (X, Y) is its lower left corner.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;

    public float Top => Y + Height;

    public Vector2 Min => new(X, Y);

    public Vector2 Max => new(Right, Top);

    public Vector2 Size => new(Width, Height);

    public Vector2 Centre => new(X + (Width / 2), Y + (Height / 2));

    public static Rect Between(Vector2 min, Vector2 max) => new(min.X, min.Y, max.X - min.X, max.Y - min.Y);

    /// <summary>The smallest rectangle around a rotated one, which is given by a corner and the two edges that begin there.</summary>
    public static Rect Around(Vector2 corner, Vector2 edge, Vector2 other)
    {
        var min = Vector2.Min(edge, Vector2.Zero) + Vector2.Min(other, Vector2.Zero);
        var max = Vector2.Max(edge, Vector2.Zero) + Vector2.Max(other, Vector2.Zero);
        return Between(corner + min, corner + max);
    }

    /// <summary>Whether a point is inside. The lower and left edges count as inside, the upper and right ones don't.</summary>
    public bool Contains(Vector2 point) => point.X >= X && point.X < Right && point.Y >= Y && point.Y < Top;

    public bool Overlaps(Rect other) => other.X < Right && other.Right > X && other.Y < Top && other.Top > Y;

    public Rect Union(Rect other) => Between(Vector2.Min(Min, other.Min), Vector2.Max(Max, other.Max));

    public Rect Intersect(Rect other)
    {
        var min = Vector2.Max(Min, other.Min);
        return Between(min, Vector2.Max(min, Vector2.Min(Max, other.Max)));
    }

    public Rect Grow(float by) => new(X - by, Y - by, Width + (2 * by), Height + (2 * by));
}
