/*
 * Shapes a sheet into a round heap with a ragged outline, and draws the ripples in the material
 * rather than in the mesh.
 */
using System.Numerics;

namespace Harborside.Studio;

public static class Dunes
{
    /// <summary>Adds a low heap of sand with wind ripples; steeper on the side away from the wind.</summary>
    public static void Dune(this Mesh mesh, float u, float v, float radius, float height, int seed = 0, uint sand = 0xFFE2A0)
    {
        var ripples = Paint.Plaster(sand) with
        {
            Glow = 0.22f,
            Pattern = (uv, c) => c * (1.02f + 0.05f * MathF.Sin((uv.X * 0.8f + uv.Y + 0.22f * Noise.Smooth(uv * 5)) * 62)),
        };
        mesh.Sheet((x, y) =>
        {
            var (across, along) = (x * 2 - 1, y * 2 - 1);
            // Maps the square grid onto a disc, so that its border becomes the rim: the corner (1,
            // 1) goes to (0.707, 0.707), at distance 1.
            var square = new Vector2(across * MathF.Sqrt(1 - along * along / 2), along * MathF.Sqrt(1 - across * across / 2));
            var reach = MathF.Min(1, square.Length());
            var frayed = 0.90f + 0.14f * Noise.Smooth(square * 2.2f + new Vector2(9 + seed));
            var crest = (square - new Vector2(0.16f, -0.06f)).Length();
            // Is 0 at the rim, so the sand ends flat on the ground, and shrinks with the distance
            // from the shifted crest. In the middle it is about 0.94.
            var rise = MathF.Pow(MathF.Max(0, 1 - reach * reach), 1.3f) * (1 - 0.35f * crest);
            return new(u + square.X * radius * frayed, v + square.Y * radius * frayed, height * rise);
        }, ripples, 36, 36, new(radius * 2, radius * 2));
    }
}
