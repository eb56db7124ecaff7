using System.Numerics;

namespace Harborside.Studio;

/// <summary>Adds foam around things that stand or float in the sea.</summary>
public static class Afloat
{
    /// <summary>Brighter than white, so that its shaded edges don't look grey.</summary>
    private static readonly Material White = new(new Vector3(1.5f)) { Glow = 0.7f };

    /// <summary>
    /// Adds a frayed ring of foam on the water. The outline returns the position for a fraction (0 to 1) of the way around.
    /// </summary>
    public static void Foam(this Mesh mesh, Func<float, Vector2> outline, float width = 0.045f, int seed = 0)
    {
        const int steps = 72;
        var middle = Vector2.Zero;
        for (var i = 0; i < steps; i++) middle += outline(i / (float)steps) / steps;
        Vector3 At(int i, float far)
        {
            var place = outline(i % steps / (float)steps);
            var frayed = far * (0.55f + 0.9f * Noise.Hash(i % steps / 2, seed) * (0.6f + 0.4f * Noise.Hash(i % steps, seed, 1)));
            var moved = place + Vector2.Normalize(place - middle) * (frayed * width);
            return new(moved.X, moved.Y, 0.002f);
        }
        for (var i = 0; i < steps; i++)
        {
            mesh.Flat(At(i, -0.3f), At(i + 1, -0.3f), At(i + 1, 1), White);
            mesh.Flat(At(i, -0.3f), At(i + 1, 1), At(i, 1), White);
        }
    }

    public static void Foam(this Mesh mesh, float u, float v, float radius, float width = 0.045f, int seed = 0) => mesh.Foam(t =>
    {
        var (sin, cos) = MathF.SinCos(t * MathF.Tau);
        return new Vector2(u + cos * radius, v + sin * radius);
    }, width, seed);

    public static void Foam(this Mesh mesh, Hull hull, float width = 0.05f) => mesh.Foam(t =>
    {
        var place = t < 0.5f ? hull.Waterline(t * 2, 1) : hull.Waterline(2 - t * 2, -1);
        return new Vector2(place.X, place.Y);
    }, width);

    /// <summary>Removes all foam, for boats that are shown on land.</summary>
    public static void RemoveFoam(this Mesh mesh) => mesh.Triangles.RemoveAll(face => face.Material == White);
}
