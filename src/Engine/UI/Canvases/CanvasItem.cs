namespace Harborside.Engine;

/// <summary>A graphic as its canvas shows it.</summary>
internal record struct CanvasItem(Graphic Graphic, ClipArea? Clip, float Alpha)
{
    /// <summary>Where its vertices begin in the canvas, and how many fit there.</summary>
    public int FirstVertex;
    public int Room;
    public int TransformVersion = -1;
    public Rect Bounds;

    public readonly bool HasChanged => Graphic.HasChanged || Graphic.Transform.Version != TransformVersion;
}
