using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>Night over everything but one thing. Pointers pass through the night.</summary>
public sealed class Spotlight : ShapeGraphic
{
    private const float Radius = 44, Margin = 12;

    private static readonly Colour Night = Colour.Hex(0x0A1C44, 0.42f);

    private Rect _hole;

    /// <summary>What stays awake. Where the light catches pointers, it can only be looked at.</summary>
    public Rect Hole
    {
        get => _hole;
        set => Set(ref _hole, value.Grow(Margin));
    }

    public override bool IsHit(Vector2 point) => _hole.Contains(point);

    protected override void Paint(in ShapeBrush brush, Rect area)
    {
        // The ring lies over the edge.
        var radius = MathF.Min(Radius, MathF.Min(_hole.Width, _hole.Height) / 2);
        brush.Surround(area.Grow(Radius), _hole, radius, Night);
        Surfaces.PaintRing(brush, _hole.Grow(-7), radius - 7);
    }
}
