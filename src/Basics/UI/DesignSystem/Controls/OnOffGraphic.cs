namespace Harborside.Game.UI;

/// <summary>The background of an on/off switch.</summary>
public sealed class OnOffGraphic : ButtonGraphic
{
    /// <summary>How far the switch has moved from off (0) to on (1).</summary>
    public float On
    {
        get;
        set => Set(ref field, value);
    }

    protected override void Paint(in ShapeBrush brush, Rect area)
    {
        var radius = area.Height / 2;
        if (HasRing)
            Surfaces.PaintRing(brush, area, radius);
        var tone = IsUsable ? Colour.Lerp(Colour.Hex(0xA8B2C2), Palette.Of(Tone.Green), On).Light(0.2f * Lit) : Colour.Hex(0xCDBFA2);
        brush.Fill(area, radius, tone.Deep(0.45f));
        brush.Fill(area.Grow(-3), radius - 3, tone.Deep(0.12f), tone);
    }
}
