/*
 * Covers a plain cone with rows of single flat leaves, from the tip down to the rim, and closes
 * the tip with a knob. Hashes of leaf and row vary angle, length and tone, so the same arguments
 * repeat the same roof.
 */
using System.Numerics;

namespace Harborside.Studio;

public static class Thatch
{
    /// <summary>Adds a round roof of palm leaves in shaggy rows.</summary>
    public static void ThatchCone(this Mesh mesh, Vector3 tip, float radius, float height, int rows = 6, uint straw = 0xE8C474)
    {
        mesh.Lathe(tip, [new(radius * 0.94f, -height), new(0.01f, -0.02f)], Paint.Plaster(0xA87C34), 32);
        Material[] tones = [.. new[] { 0.80f, 0.92f, 1.04f }.Select(tone =>
            Paint.Plaster(straw) with { Colour = Colour.Linear(straw) * tone })];
        for (var row = 0; row < rows; row++)
        {
            var leaves = 14 + row * 7;
            for (var i = 0; i < leaves; i++)
            {
                // Odd rows shift by half a leaf, so that gaps don't line up.
                var angle = (i + 0.5f * (row & 1) + 0.3f * Noise.Hash(i, row)) * MathF.Tau / leaves;
                // A quarter wider than its share of the circle, so neighbours overlap at their
                // upper edge.
                var half = MathF.PI / leaves * 1.25f;
                // The ranges overlap: of 6 rows, row 0 ends at 0.21 or lower and row 1 starts at
                // 0.12. The last row ends beyond 1 and overhangs the rim.
                var (from, to) = (MathF.Max(0, row - 0.3f) / rows, (row + 1.25f + 0.35f * Noise.Hash(i, row, 2)) / rows);
                Vector3 At(float t, float turn, float up) => tip
                    + new Vector3(MathF.Cos(angle + turn) * radius * t, MathF.Sin(angle + turn) * radius * t, -height * t + up);
                var tone = tones[(int)(Noise.Hash(i, row, 9) * 2.99f)];
                mesh.Flat(At(from, -half, 0.035f), At(from, half, 0.035f), At(to, half * 0.5f, 0.014f), tone);
                mesh.Flat(At(from, -half, 0.035f), At(to, half * 0.5f, 0.014f), At(to, -half * 0.5f, 0.014f), tone);
            }
        }
        mesh.Ellipsoid(tip + new Vector3(0, 0, 0.02f), new(0.05f, 0.05f, 0.07f), Paint.Plaster(0xC4963E), 10);
    }
}
