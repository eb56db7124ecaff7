using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Darkens everything except for a rectangle. Pointers pass through the dark part.</summary>
public sealed class Spotlight : ShapeGraphic
{
    private const float Radius = 44, Margin = 12;

    private static readonly Colour Darkness = Colour.Hex(0x0A1C44, 0.42f);

    private Rect _hole;

    /// <summary>The bright rectangle. If <see cref="Graphic.CatchesPointer"/> is true, nothing inside it can be clicked.</summary>
    public Rect Hole
    {
        get => _hole;
        set => Set(ref _hole, value.Grow(Margin));
    }

    public override bool IsHit(Vector2 point) => _hole.Contains(point);

    protected override void Paint(in ShapeBrush brush, Rect area)
    {
        // A ring around the edge of the bright rectangle.
        var radius = MathF.Min(Radius, MathF.Min(_hole.Width, _hole.Height) / 2);
        brush.Surround(area.Grow(Radius), _hole, radius, Darkness);
        Surfaces.PaintRing(brush, _hole.Grow(-7), radius - 7);
    }
}
