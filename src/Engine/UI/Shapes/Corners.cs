namespace Harborside.Engine;

/// <summary>The radius of each corner of a box.</summary>
public readonly record struct Corners(float UpperLeft, float UpperRight, float LowerRight, float LowerLeft)
{
    public static implicit operator Corners(float radius) => new(radius, radius, radius, radius);

    public static Corners OfHeights(float upper, float lower) => new(upper, upper, lower, lower);

    public static Corners OfSides(float left, float right) => new(left, right, right, left);

    /// <summary>Returns the corners for a box that is larger by this length on each side. Sharp corners stay sharp.</summary>
    public Corners Grow(float by)
    {
        return new Corners(Of(UpperLeft), Of(UpperRight), Of(LowerRight), Of(LowerLeft));

        float Of(float radius) => radius > 0 ? Math.Max(1, radius + by) : 0;
    }

    /// <summary>Reduces the radii until neighbouring corners fit beside each other.</summary>
    internal Corners FitInto(Rect box)
    {
        var wide = Math.Max(UpperLeft + UpperRight, LowerLeft + LowerRight);
        var high = Math.Max(UpperLeft + LowerLeft, UpperRight + LowerRight);
        var scale = Math.Min(1, Math.Min(box.Width / Math.Max(wide, 1e-3f), box.Height / Math.Max(high, 1e-3f)));
        return scale >= 1 ? this : new Corners(UpperLeft * scale, UpperRight * scale, LowerRight * scale, LowerLeft * scale);
    }
}
