using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>A ring of <see cref="Parts"/> equal segments, of which the first <see cref="Lit"/> are lit, clockwise from the top.</summary>
public sealed class SegmentedRing(float width) : ShapeGraphic
{
    private const int Steps = 5;

    private static readonly Colour Dark = Colour.Hex(0x7C9CC8, 0.2f);

    public int Parts
    {
        get;
        set => Set(ref field, value);
    } = 60;

    public int Lit
    {
        get;
        set => Set(ref field, value);
    }

    public Tone Tone
    {
        get;
        set => Set(ref field, value);
    }

    protected override void Paint(in ShapeBrush brush, Rect area)
    {
        var centre = area.Centre;
        var outer = area.Width / 2;
        var gap = Parts > 20 ? 0.28f : 0.14f;
        var inner = outer - width;
        for (var part = 0; part < Parts; part++)
        {
            var colour = part < Lit ? Palette.Of(Tone).Light(0.15f) : Dark;
            for (var step = 0; step < Steps; step++)
            {
                var (from, to) = (At(part + ((1 - gap) * step / Steps)), At(part + ((1 - gap) * (step + 1.04f) / Steps)));
                brush.Polygon(
                    [centre + (from * outer), centre + (to * outer), centre + (to * inner), centre + (from * inner)], colour, colour);
            }
        }

        Vector2 At(float part)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * (part + (gap / 2)) / Parts);
            return new Vector2(sin, cos);
        }
    }
}
