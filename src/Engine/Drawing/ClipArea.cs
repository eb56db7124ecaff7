using System.Numerics;

namespace Harborside.Engine;

/// <summary>A mask: graphics are only drawn inside this area, in world units. Graphics under the same mask share one instance.</summary>
public sealed record ClipArea(Rect Area)
{
    /// <summary>The rectangle with the rounded corners and the fading sides. It is larger than the area if another mask cuts off a part of it.</summary>
    public Rect Shape { get; init; } = Area;

    /// <summary>The radius of the rounded corners, in world units.</summary>
    public float Radius { get; init; }

    /// <summary>The widths over which graphics fade out at the left (X) and at the right edge (Y), in world units.</summary>
    public Vector2 Fade { get; init; }

    /// <summary>Whether clipping needs a shader, because the area isn't a plain rectangle.</summary>
    internal bool IsShaped => Radius > 0 || Fade != Vector2.Zero;
}
