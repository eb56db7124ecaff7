namespace Harborside.Game.LiveOps;

/// <summary>Darkens all segments. The winning one stays bright until the others are half dark, and can flash.</summary>
public sealed class WheelShade : WheelGraphic
{
    /// <summary>How dark the segments are, from 0 to 1.</summary>
    public float Darkness
    {
        get;
        set => Set(ref field, value);
    }

    public float Flash
    {
        get;
        set => Set(ref field, value);
    }

    protected override void BuildMesh(UIMesh mesh, float pixelsPerUnit)
    {
        for (var part = 0; part < SegmentCount; part++)
        {
            var darkness = part == Winner ? (2 * Darkness) - 1 : Darkness;
            var colour = part == Winner && Flash > 0 ? Colour.White.WithAlpha(Flash) : Colour.Hex(0x120630, darkness);
            if (colour.A > 0)
                AddPart(mesh, part, Radius / 2, colour, colour, colour);
        }
    }
}
