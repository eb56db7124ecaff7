/*
 * Builds an irregular eleven-sided floe around (u, v), starting at the waterline z = 0. The
 * corners come from At, Band joins them into two sloping sides, and flat triangles to the middle
 * close the snowy top. Finally, Foam follows the lowest outline.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Ice floes in the sea.</summary>
public static class Ice
{
    private static readonly Material Edge = new(Colour.Linear(0x9FE4F6)) { Gloss = 0.6f, Glow = 0.30f };

    /// <summary>Adds a broken piece of ice with snow on it.</summary>
    public static void Floe(this Mesh mesh, float u, float v, float radius, float height = 0.05f, int seed = 0)
    {
        const int corners = 11;
        for (var i = 0; i < corners; i++)
        {
            Band(i, (1, 0), (1.02f, height * 0.7f), Edge);
            Band(i, (1.02f, height * 0.7f), (0.95f, height), Snow.White);
            mesh.Flat(At(i, 0.95f, height), At(i + 1, 0.95f, height), new(u, v, height), Snow.White);
        }
        mesh.Foam(t =>
        {
            var corner = (int)(t * corners);
            // The whole part of t * corners picks a side, the fraction a place on it: t = 0.5
            // gives 5.5, halfway from corner 5 to 6.
            var place = Vector3.Lerp(At(corner, 1, 0), At(corner + 1, 1, 0), t * corners - corner);
            return new(place.X, place.Y);
        }, 0.035f, seed);

        Vector3 At(int i, float reach, float z)
        {
            // Taking i % corners for the noise gives corner 11 the shift and reach of corner 0, so
            // the outline closes.
            var (sin, cos) = MathF.SinCos((i + 0.5f * Noise.Hash(i % corners, seed)) * MathF.Tau / corners);
            var far = radius * reach * (0.84f + 0.22f * Noise.Hash(i % corners, seed, 1));
            return new(u + cos * far, v + sin * far, z);
        }

        void Band(int i, (float Reach, float Z) low, (float Reach, float Z) high, Material material)
        {
            Vector3 a = At(i, low.Reach, low.Z), b = At(i + 1, low.Reach, low.Z), c = At(i + 1, high.Reach, high.Z);
            mesh.Flat(a, b, c, material);
            mesh.Flat(a, c, At(i, high.Reach, high.Z), material);
        }
    }
}
