using System.Numerics;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Draws the coloured segments of the wheel, with thin lines between them.</summary>
public sealed class WheelFace : WheelGraphic
{
    private const float LineWidth = 5, Softness = 1.5f;

    private static readonly Colour Line = Colour.Hex(0xFFF6D8);

    private WheelOfFortuneColorScheme[] _schemes = [];

    public void Show(IReadOnlyList<WheelOfFortuneColorScheme> schemes)
    {
        _schemes = [.. schemes];
        SegmentCount = _schemes.Length;
        Change();
    }

    protected override void BuildMesh(UIMesh mesh, float pixelsPerUnit)
    {
        for (var part = 0; part < _schemes.Length; part++)
        {
            var colour = part == Winner ? _schemes[part].HighlightColor : _schemes[part].NormalColor;
            AddPart(mesh, part, Radius * 0.7f, colour.Light(0.45f), colour, colour.Deep(0.14f));
        }
        for (var part = 0; part < _schemes.Length; part++)
            AddLine(mesh, GetBorder(part));
    }

    // The edges of the line are blurred, so that it looks smooth while the wheel turns.
    private static void AddLine(UIMesh mesh, float angle)
    {
        var (end, aside) = (At(angle, Radius), At(angle - (MathF.PI / 2), 1));
        ReadOnlySpan<float> sides = [-(LineWidth / 2) - Softness, -(LineWidth / 2), LineWidth / 2, (LineWidth / 2) + Softness];
        for (var strip = 0; strip < sides.Length - 1; strip++)
        {
            var (one, other) = (aside * sides[strip], aside * sides[strip + 1]);
            var (first, last) = (Line.WithAlpha(strip == 0 ? 0 : 1).ToRgba(), Line.WithAlpha(strip == 2 ? 0 : 1).ToRgba());
            mesh.Add(Texture.White,
            [
                new Vertex(one, Vector2.Zero, first),
                new Vertex(end + one, Vector2.Zero, first),
                new Vertex(end + other, Vector2.Zero, last),
                new Vertex(other, Vector2.Zero, last),
            ]);
        }
    }
}
