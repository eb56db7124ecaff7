using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// Creates the texture with which the game animates water: red is the net of light on the ground, visible from near; blue are the waves
/// visible from afar; green is soft clouds. The texture can be tiled.
/// </summary>
public static class Waves
{
    public const int Version = 8;

    private const int Size = 512, Meshes = 8, Clouds = 5, SwellMeshes = 9, Strokes = 6, Patches = 15;

    // How sharp the lines of the net are: a line is a few pixels wide.
    private const float Tension = 38;

    public static SKBitmap Paint() => Pixels.FromNumbers(Size, p =>
    {
        var bent = p + (new Vector2(Cloud(p, 51), Cloud(p, 61)) - new Vector2(0.5f)) * 0.10f;
        return new(Light(p) * Net(bent * Meshes + new Vector2(Meshes)), Cloud(p, 31), Swell(p));
    });

    /// <summary>Returns the brightness of the net's lines. It varies, so that some lines are interrupted.</summary>
    private static float Light(Vector2 p) => 0.65f + 1.7f * Noise.Smooth(p * Patches, 11, Patches);

    /// <summary>
    /// Returns 0 inside a mesh of the net, 0.5 on a line between two, and more where several meet. It is continuous, so the game can draw
    /// lines of any width from it, which stay sharp at each zoom.
    /// </summary>
    private static float Net(Vector2 p)
    {
        var (column, row) = ((int)p.X, (int)p.Y);
        Span<float> distances = stackalloc float[25];
        var nearest = float.MaxValue;
        for (var i = 0; i < distances.Length; i++)
        {
            var (x, y) = (column + i % 5 - 2, row + i / 5 - 2);
            float Offset(int seed) => 0.5f + 0.78f * (Noise.Hash((x + Meshes) % Meshes, (y + Meshes) % Meshes, seed) - 0.5f);
            distances[i] = Vector2.Distance(p, new(x + Offset(15), y + Offset(16)));
            nearest = MathF.Min(nearest, distances[i]);
        }
        var (sum, squares) = (0f, 0f);
        foreach (var distance in distances)
        {
            var share = MathF.Exp(Tension * (nearest - distance));
            (sum, squares) = (sum + share, squares + share * share);
        }
        return 1 - squares / (sum * sum);
    }

    /// <summary>
    /// Returns the waves visible from afar: a wide net whose lines appear and disappear, and long strokes with pointed ends. The game draws
    /// it twice as wide as high.
    /// </summary>
    private static float Swell(Vector2 p)
    {
        var bent = p + 0.16f * new Vector2(Cloud(p, 71) - 0.5f, Cloud(p, 81) - 0.5f);
        var (nearest, next) = Noise.Spots(bent * SwellMeshes, 91, SwellMeshes);
        var (strength, wide) = (Noise.Step(0.36f, 0.62f, Cloud(p, 93)), 0.05f + 0.09f * Cloud(p, 97));
        var thread = MathF.Pow(1 - Noise.Step(0, wide, next - nearest), 1.5f) * (0.05f + 0.50f * strength);
        for (var row = 0; row < Strokes; row++)
            for (var column = 0; column < Strokes; column++)
                thread = MathF.Max(thread, Stroke(p, column, row));
        return thread;
    }

    private static float Stroke(Vector2 p, int column, int row)
    {
        float Dice(int seed) => Noise.Hash(column, row, seed);
        var away = p - new Vector2(column + (row % 2) * 0.5f + 0.6f * Dice(101), row + 0.8f * Dice(102)) / Strokes;
        away -= new Vector2(MathF.Round(away.X), MathF.Round(away.Y));
        var along = away.X / (0.035f + 0.075f * Dice(103));
        if (MathF.Abs(along) >= 1) return 0;
        var middle = 0.016f * (Dice(104) - 0.3f) * (1 - along * along) + 0.10f * (Dice(105) - 0.6f) * away.X
            + 0.004f * MathF.Sin(4 * along + 6 * Dice(106));
        var thick = 0.0085f * (0.5f + Dice(107)) * (1 - along * along) * (1 - 0.5f * along);
        var across = (away.Y - middle) / thick;
        // The front of a wave is sharp, its back soft.
        return Noise.Step(-1.3f, -0.7f, across) * Noise.Step(1.4f, -0.4f, across)
            * (0.45f + 0.55f * Dice(108)) * Noise.Step(1, 0.6f, MathF.Abs(along));
    }

    private static float Cloud(Vector2 p, int seed) => (Noise.Smooth(p * Clouds, seed, Clouds) * 4
        + Noise.Smooth(p * Clouds * 2, seed + 1, Clouds * 2) * 2 + Noise.Smooth(p * Clouds * 4, seed + 2, Clouds * 4)) / 7;
}
