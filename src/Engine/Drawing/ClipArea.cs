namespace Harborside.Engine;

/// <summary>A mask: only what lies in the area, in world units, is drawn. Graphics under one mask share one instance.</summary>
public sealed record ClipArea(Rect Area)
{
    /// <summary>How far the corners are rounded off.</summary>
    public float Radius { get; init; }
}
