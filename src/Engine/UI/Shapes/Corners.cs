namespace Harborside.Engine;

/// <summary>How far each corner of a box is rounded off.</summary>
public readonly record struct Corners(float UpperLeft, float UpperRight, float LowerRight, float LowerLeft)
{
    public static implicit operator Corners(float radius) => new(radius, radius, radius, radius);

    public static Corners OfHeights(float upper, float lower) => new(upper, upper, lower, lower);

    public static Corners OfSides(float left, float right) => new(left, right, right, left);

    /// <summary>The corners of a box that is larger by that much on each side. Sharp ones stay sharp.</summary>
    public Corners Grow(float by)
    {
        return new Corners(Of(UpperLeft), Of(UpperRight), Of(LowerRight), Of(LowerLeft));

        float Of(float radius) => radius > 0 ? Math.Max(1, radius + by) : 0;
    }

    /// <summary>Makes them small enough for two corners to stand beside each other.</summary>
    internal Corners FitInto(Rect box)
    {
        var wide = Math.Max(UpperLeft + UpperRight, LowerLeft + LowerRight);
        var high = Math.Max(UpperLeft + LowerLeft, UpperRight + LowerRight);
        var scale = Math.Min(1, Math.Min(box.Width / Math.Max(wide, 1e-3f), box.Height / Math.Max(high, 1e-3f)));
        return scale >= 1 ? this : new Corners(UpperLeft * scale, UpperRight * scale, LowerRight * scale, LowerLeft * scale);
    }
}
