using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Enlarges the clickable area of a small control to 0.3 inches, but at most <see cref="MaxSize"/>.</summary>
public sealed class DPTarget : Graphic
{
    private const float Inches = 0.3f;

    public DPTarget() => CatchesPointer = true;

    public Vector2 MaxSize { get; init; } = new(80);

    public override bool IsHit(Vector2 point)
    {
        var (area, scale) = (Object.Rect.Rect, Object.GetInParents<Canvas>()?.ScaleFactor ?? 1);
        var minSize = Vector2.Min(new Vector2(Application.Current.Screen.Density * Inches / scale), MaxSize);
        var distance = Vector2.Abs(point - area.Centre) * 2;
        var size = Vector2.Max(area.Size, minSize);
        return distance.X <= size.X && distance.Y <= size.Y;
    }

    protected override void BuildMesh(UIMesh mesh, float pixelsPerUnit)
    {
    }
}
