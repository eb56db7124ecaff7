namespace Harborside.Game.UI;

/// <summary>An option of a control created with <see cref="Build.Switch"/>. Only the selected one has a background.</summary>
public sealed class Segment : ButtonGraphic
{
    protected override void Paint(in ShapeBrush brush, Rect area)
    {
        if (HasRing)
            Surfaces.PaintRing(brush, area, area.Height / 2);
        if (!IsUsable)
            PaintPlate(brush, area, area.Height / 2, Lip);
        else if (Lit > 0)
            brush.Fill(area, area.Height / 2, Colour.White.WithAlpha(0.35f * Lit));
    }
}
