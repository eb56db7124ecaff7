/*
 * Builds a plant from curved sheets, one for each leaf, set around the foot from the outermost
 * leaf to the innermost.
 */
using System.Numerics;

namespace Harborside.Studio;

public static class Succulents
{
    /// <summary>Adds a rosette of thick pointed leaves.</summary>
    public static void Agave(this Mesh mesh, Vector3 foot, float size, uint colour = 0x6ABFA0, int leaves = 15)
    {
        for (var i = 0; i < leaves; i++)
        {
            // A turn of about 137.5 degrees per leaf keeps leaves from lining up.
            var (sin, cos) = MathF.SinCos(i * 2.39996f);
            // With 15 leaves this runs from 0 to 0.93, so the reach shrinks from 1 to 0.33 while
            // the rise grows from 0.35 to 1.05.
            var inner = i / (float)leaves;
            var outward = new Vector3(cos, sin, 0);
            var across = new Vector3(-sin, cos, 0);
            Vector3 Spine(float t) => foot + (outward * (1 - 0.72f * inner) * t + Vector3.UnitZ * (0.10f + (0.35f + 0.75f * inner) * t))
                * size;
            mesh.Sheet((x, t) =>
            {
                var side = x * 2 - 1;
                // The factor 0.99 leaves a narrow tip, about 0.018 of the size, at t = 1.
                var wide = 0.27f * MathF.Sqrt(t + 0.1f) * MathF.Pow(1 - t * 0.99f, 0.6f) * size;
                return Spine(t) + across * side * wide + new Vector3(0, 0, MathF.Abs(side) * wide * 0.5f);
            }, Paint.Plaster(colour) with
            {
                Glow = 0.1f,
                Pattern = (uv, c) => uv.X is < 0.14f or > 0.86f ? Vector3.Lerp(c, Vector3.One,
                0.45f) : c * (0.7f + 0.4f * uv.Y)
            }, 6, 8);
        }
    }
}
