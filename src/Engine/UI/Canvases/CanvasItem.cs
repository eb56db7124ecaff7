namespace Harborside.Engine;

/// <summary>A graphic, with the values that its canvas has collected for it.</summary>
internal record struct CanvasItem(Graphic Graphic, ClipArea? Clip, float Alpha)
{
    /// <summary>The index of the item's first vertex in the canvas, and the number of vertices that are reserved for it.</summary>
    public int FirstVertex;
    public int ReservedVertices;
    public int TransformVersion = -1;
    public Rect Bounds;

    public readonly bool HasChanged => Graphic.HasChanged || Graphic.Transform.Version != TransformVersion;
}
