namespace Harborside.Engine;

/// <summary>A mask: graphics are only drawn inside this area, in world units. Graphics under the same mask share one instance.</summary>
public sealed record ClipArea(Rect Area)
{
    /// <summary>The radius of the rounded corners, in world units.</summary>
    public float Radius { get; init; }
}
