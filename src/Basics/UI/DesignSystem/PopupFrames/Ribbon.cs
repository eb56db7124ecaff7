using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>The ribbon behind the title of a popup, with folded ends.</summary>
public sealed class Ribbon : ShapeGraphic
{
    private const float Tail = 62, Fold = 26, Drop = 17;

    private static readonly Colour Light = Colour.Hex(0xFFE45A, 0.9f);

    public Colour Tone
    {
        get;
        set => Set(ref field, value);
    }

    public bool IsGlowing
    {
        get;
        set => Set(ref field, value);
    }

    protected override void Paint(in ShapeBrush brush, Rect area)
    {
        if (IsGlowing)
            brush.Shadow(area.Grow(12), 22, 60, Light);
        PaintTail(brush, area, -1);
        PaintTail(brush, area, 1);
        brush.Drop(area, 10, 7, 0.35f);
        brush.Fill(area.Grow(2.5f), 12, Tone.Deep(0.52f));
        brush.Fill(area, 10, Tone.Light(0.26f), Tone.Deep(0.05f));
        brush.Outline(area.Grow(-5), 7, 2, Tone.Light(0.65f), Tone.Light(0.35f));
    }

    private void PaintTail(in ShapeBrush brush, Rect area, int side)
    {
        var edge = side < 0 ? area.X : area.Right;
        var (top, bottom) = (area.Top - Drop, area.Y - Drop);
        var (back, dark) = (Tone.Deep(0.14f), Tone.Deep(0.55f));

        // Drawn in two halves, because polygons must be convex and the notch makes the whole shape concave.
        var notch = new Vector2(edge + (side * (Tail - 24)), (top + bottom) / 2);
        var (inner, outer) = (edge - (side * Fold), edge + (side * Tail));
        Polygon(brush, side, [new(inner, top), new(outer, top), notch, new(inner, notch.Y)], back.Light(0.10f), back);
        notch.Y++;
        Polygon(brush, side, [new(inner, notch.Y), notch, new(outer, bottom), new(inner, bottom)], back, back.Deep(0.12f));
        Polygon(brush, side, [new(edge, area.Y), new(edge - (side * Fold), area.Y), new(edge - (side * Fold), bottom)], dark, dark);
    }

    // The corners are in clockwise order for the right side. For the left side they are reversed.
    private static void Polygon(in ShapeBrush brush, int side, Span<Vector2> corners, Colour top, Colour bottom)
    {
        if (side < 0)
            corners.Reverse();
        brush.Polygon(corners, top, bottom);
    }
}
