namespace Harborside.Game.LiveOps;

/// <summary>Darkens all segments except the winning one, which can flash.</summary>
public sealed class WheelShade : WheelGraphic
{
    /// <summary>How dark the other segments are, from 0 to 1.</summary>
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
            var colour = part == Winner ? Colour.White.WithAlpha(Flash) : Colour.Hex(0x120630, Darkness);
            if (colour.A > 0)
                AddPart(mesh, part, Radius / 2, colour, colour, colour);
        }
    }
}
