using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>A golden frame that draws attention to a rectangle on the screen. Pointers only reach it inside the rectangle.</summary>
public sealed class HighlightFrame : ShapeGraphic
{
    private const float Radius = 37, Margin = 5;

    private Rect? _target;

    /// <summary>
    /// The highlighted rectangle, or null to draw nothing. If <see cref="Graphic.CatchesPointer"/> is true, nothing inside it can be clicked.
    /// </summary>
    public Rect? Target
    {
        get => _target;
        set => Set(ref _target, value?.Grow(Margin));
    }

    public override bool IsHit(Vector2 point) => _target?.Contains(point) == true;

    protected override void Paint(in ShapeBrush brush, Rect area)
    {
        if (_target is { } target)
            Surfaces.PaintRing(brush, target, MathF.Min(Radius, MathF.Min(target.Width, target.Height) / 2));
    }
}
