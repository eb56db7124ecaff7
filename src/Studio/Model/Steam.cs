using System.Numerics;

namespace Harborside.Studio;

public static class Steam
{
    private static readonly Material White = new(new Vector3(0.95f, 0.98f, 1)) { Glow = 0.62f };

    /// <summary>
    /// Adds a small cloud that is connected with the pipe it comes from. <see cref="Marks.Smoke"/> adds the animated part.
    /// </summary>
    /// <param name="size">Width of the cloud.</param>
    public static void Puff(this Mesh mesh, Vector3 mouth, Vector3 way, float size, int seed = 0)
    {
        for (var i = 0; i < 4; i++)
            mesh.Ellipsoid(mouth + way * (i / 5f) + Iso.ScreenRight * (0.06f * size * MathF.Sin(i * 2 + seed)),
                new(size * (0.08f + 0.035f * i)), White, 12);
        for (var i = 0; i < 11; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.39996f + seed);
            var (reach, rise) = (MathF.Sqrt((i + 0.5f) / 11), Noise.Hash(i, seed));
            var place = Iso.ScreenRight * (cos * reach * 0.36f) + Vector3.UnitZ * (sin * reach * 0.20f + 0.06f * rise)
                + Iso.ToCamera * (0.12f * (1 - reach));
            mesh.Ellipsoid(mouth + way + place * size, new(size * (0.22f - 0.09f * reach + 0.04f * rise)), White, 14);
        }
    }
}
