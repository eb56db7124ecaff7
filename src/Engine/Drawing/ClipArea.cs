using System.Numerics;

namespace Harborside.Engine;

/// <summary>A mask: only what lies in the area, in world units, is drawn. Graphics under one mask share one instance.</summary>
public sealed record ClipArea(Rect Area)
{
    /// <summary>How far the corners are rounded off.</summary>
    public float Radius { get; init; }

    /// <summary>Over what width everything fades out at the left (X) and at the right edge (Y).</summary>
    public Vector2 Fade { get; init; }

    /// <summary>Whether a rectangle alone doesn't describe it.</summary>
    internal bool IsShaped => Radius > 0 || Fade != Vector2.Zero;
}
