using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// Creates the texture that the game draws over the land when the player zooms in, so that the pictures of the land can have a lower
/// resolution: red is blades of grass, green ripples of sand, blue crumbs of earth. 0.5 doesn't change a colour. The texture can be tiled.
/// </summary>
public static class Grain
{
    public const int Version = 3;

    private const int Size = 512, Blades = 64, Ripples = 40, Crumbs = 48;

    public static SKBitmap Paint() => Pixels.FromNumbers(Size, p => new(Grass(p), Sand(p), Earth(p)));

    /// <summary>Short diagonal strokes, bright at the top and dark at the bottom.</summary>
    private static float Grass(Vector2 p)
    {
        var (column, row) = ((int)(p.X * Blades), (int)(p.Y * Blades / 2));
        var tone = 0.5f + 0.22f * (Noise.Smooth(p * new Vector2(5 * Blades, Blades), 121, 5 * Blades) - 0.5f);
        for (var v = row - 1; v <= row + 1; v++)
            for (var u = column - 1; u <= column + 1; u++)
            {
                float Dice(int seed) => Noise.Hash((u + Blades) % Blades, (v + Blades / 2) % (Blades / 2), seed);
                // The strokes form tufts with smooth grass between them.
                if (Dice(122) > 1.5f * Patch(p) - 0.25f) continue;
                var away = p * new Vector2(Blades, Blades / 2) - new Vector2(u + Dice(123), v + Dice(124));
                var along = away.Y / (0.28f + 0.30f * Dice(125));
                var across = (away.X + (Dice(126) - 0.5f) * 0.9f * along) / 0.16f;
                var strength = Noise.Step(1, 0.5f, MathF.Abs(across)) * Noise.Step(1, 0.7f, MathF.Abs(along));
                tone = float.Lerp(tone, 0.5f - 0.48f * along, strength);
            }
        return tone;
    }

    private static float Sand(Vector2 p)
    {
        var bend = 1.6f * Noise.Smooth(p * 7, 131, 7) + 0.5f * Noise.Smooth(p * 19, 132, 19);
        var ripple = MathF.Sin(MathF.Tau * (p.Y * Ripples + bend)) * Noise.Step(0.30f, 0.75f, Patch(p));
        return 0.5f + 0.20f * ripple + 0.36f * (Noise.Hash((int)(p.X * Size), (int)(p.Y * Size), 133) - 0.5f);
    }

    /// <summary>Fine earth, with a few crumbs that are lit from the left.</summary>
    private static float Earth(Vector2 p)
    {
        var fine = Noise.Smooth(p * new Vector2(Size / 8, Size / 4), 141, Size / 4) + Noise.Smooth(p * Size / 2, 142, Size / 2);
        var (column, row) = ((int)(p.X * Crumbs), (int)(p.Y * Crumbs));
        if (Noise.Hash(column, row, 143) > 0.9f * Patch(p) - 0.25f) return 0.5f + 0.22f * (fine - 1);
        var size = 0.16f + 0.16f * Noise.Hash(column, row, 144);
        var away = (p * Crumbs - new Vector2(column + 0.5f, row + 0.5f)) * new Vector2(1, 1.4f) / size;
        return 0.5f + 0.22f * (fine - 1) - 0.42f * (away.X + away.Y) * Noise.Step(1.2f, 0.7f, away.Length());
    }

    private static float Patch(Vector2 p) => (2 * Noise.Smooth(p * 6, 151, 6) + Noise.Smooth(p * 13, 152, 13)) / 3;
}
