namespace Harborside.Game.UI;

/// <summary>The groove under the knob of a switch.</summary>
public sealed class OnOffGraphic : ButtonGraphic
{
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
