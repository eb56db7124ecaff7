using System.Numerics;

namespace Harborside.Game.UI;

/// <summary>A red line through an old price.</summary>
public sealed class StrikethroughLine : ShapeGraphic
{
    protected override void Paint(in ShapeBrush brush, Rect area)
    {
        var from = new Vector2(area.X - 2, area.Centre.Y - (area.Height * 0.05f));
        var to = new Vector2(area.Right + 4, area.Centre.Y + (area.Height * 0.14f));
        var half = new Vector2(0, area.Height * 0.05f);
        var red = Colour.Hex(0xE8382E);
        brush.Polygon([from + half, to + half, to - half, from - half], red, red);
    }
}
