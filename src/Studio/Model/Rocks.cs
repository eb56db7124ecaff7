/*
 * Builds rocks and glowing cracks directly into the caller's mesh. A rock is a faceted shell of
 * three uneven rings, closed by a fan of triangles at the top and open underneath. A crack is
 * three sheets along one spline from Smooth, stacked with the widest and darkest lowest.
 */
using System.Numerics;

namespace Harborside.Studio;

public static class Rocks
{
    public static void Rock(this Mesh mesh, Vector3 centre, float size, int seed, uint colour = 0xB4A999)
    {
        var stone = Paint.Plaster(colour);
        const int sides = 7;
        Vector3 At(int ring, int side)
        {
            // Side 7 must land on the same corner as side 0, or the shell would split. The angle
            // closes by itself after a full turn; the remainder does it for the noise.
            var rough = 0.78f + 0.40f * Noise.Hash(side % sides, ring, seed);
            var angle = (side + seed * 0.3f + ring * 0.4f) * MathF.Tau / sides;
            var (radius, z) = ring switch { 0 => (1f, -0.05f), 1 => (0.95f, 0.40f), _ => (0.52f, 0.82f) };
            return centre + new Vector3(MathF.Cos(angle) * radius * rough, MathF.Sin(angle) * radius * rough,
                z * (0.85f + 0.3f * rough)) * size;
        }
        for (var side = 0; side < sides; side++)
        {
            for (var ring = 0; ring < 2; ring++)
            {
                mesh.Flat(At(ring, side), At(ring, side + 1), At(ring + 1, side), stone);
                mesh.Flat(At(ring, side + 1), At(ring + 1, side + 1), At(ring + 1, side), stone);
            }
            mesh.Flat(At(2, side), At(2, side + 1), centre + new Vector3(0, 0, size * 0.92f), stone);
        }
    }

    /// <summary>Adds a glowing crack in hot rock: red at its edges, yellow in the middle, narrow at its ends.</summary>
    public static void Crack(this Mesh mesh, float height, float width, params Vector2[] way)
    {
        foreach (var (wide, up, colour) in new[] { (1.5f, -0.006f, 0x5A3A44u), (1f, 0, 0xFF5A1Eu), (0.52f, 0.006f, 0xFFD24Au) })
            mesh.Sheet((t, across) =>
            {
                var along = Smooth.Through(t + 0.01f, way) - Smooth.Through(t - 0.01f, way);
                var aside = Vector2.Normalize(new Vector2(-along.Y, along.X));
                // The noise ignores the layer, so the three reaches keep the ratio 1.5 : 1 : 0.52
                // at every point.
                var jagged = 0.60f + 0.80f * Noise.Smooth(new Vector2(t * 36, across * 9));
                // The ends keep a quarter of the width. Max is needed because the sine of MathF.PI
                // is slightly negative, and its root would be NaN.
                var reach = (across - 0.5f) * width * wide * jagged * (0.25f + 0.75f * MathF.Sqrt(MathF.Max(0, MathF.Sin(t * MathF.PI))));
                var place = Smooth.Through(t, way) + aside * reach;
                return new(place.X, place.Y, height + up);
            }, wide > 1.2f ? Paint.Plaster(colour) : Paint.Lamp(colour), 88, 2);
    }
}
