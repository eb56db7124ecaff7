namespace Harborside.Game.UI;

/// <summary>The background of buttons and badges.</summary>
public sealed class Plate : ButtonGraphic
{
    /// <summary>The radius of the corners; null for the normal one of buttons.</summary>
    public float? Radius
    {
        get;
        set => Set(ref field, value);
    }

    public bool IsChosen
    {
        get;
        set => Set(ref field, value);
    }

    protected override void Paint(in ShapeBrush brush, Rect area)
    {
        var radius = Radius ?? MathF.Min(Surfaces.Corner, area.Height * 0.3f);
        if (HasRing)
            Surfaces.PaintRing(brush, area, radius);
        PaintPlate(brush, area, radius, Lip);
        if (IsChosen)
            brush.Outline(area.Grow(4.5f), radius + 4.5f, 5, Palette.Gold, Colour.Hex(0xFFB414));
    }
}
