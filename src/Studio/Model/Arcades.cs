/*
 * Builds a wall of arches from full-height piers, curved strips that fill the space above each
 * opening, and a white coping on top.
 */
using System.Numerics;

namespace Harborside.Studio;

public static class Arcades
{
    /// <summary>Adds a wall of open round arches between two points on the ground.</summary>
    public static void Arcade(this Mesh mesh, Vector3 from, Vector3 to, float height, int arches, Material wall, float depth = 0.09f,
        float pier = 0.07f)
    {
        const int steps = 10;
        var along = Vector3.Normalize(to - from);
        var thick = Vector3.Cross(Vector3.UnitZ, along) * depth;
        // Each bay is one opening plus one pier, so arches must be at least 1 and a bay wider than
        // pier.
        var bay = (to - from).Length() / arches;
        var half = (bay - pier) / 2;
        // The height where the curve starts. Its crown is half higher, which leaves 0.07 of wall
        // above it: with height 1 and half 0.3 it starts at 0.63 and peaks at 0.93.
        var spring = height - half - 0.07f;
        // One more pier than arches, each centred on the border of a bay, so the wall extends half
        // a pier beyond both points.
        for (var i = 0; i <= arches; i++)
            mesh.Box(from + along * (i * bay - pier / 2) - thick / 2, along * pier, thick, new(0, 0, height), wall);
        for (var i = 0; i < arches; i++)
        {
            var middle = from + along * ((i + 0.5f) * bay) - thick / 2;
            // Runs along the half circle from the left pier at s = 0 over the crown at s = 5 to
            // the right pier at s = 10.
            Vector3 Edge(int s) => middle - along * half * MathF.Cos(s * MathF.PI / steps)
                + new Vector3(0, 0, spring + half * MathF.Sin(s * MathF.PI / steps));
            for (var s = 0; s < steps; s++)
            {
                Vector3 a = Edge(s), b = Edge(s + 1), top = middle with { Z = from.Z + height };
                Vector3 overA = a with { Z = top.Z }, overB = b with { Z = top.Z };
                foreach (var side in new[] { Vector3.Zero, thick })
                {
                    mesh.Flat(a + side, b + side, overB + side, wall);
                    mesh.Flat(a + side, overB + side, overA + side, wall);
                }
                mesh.Quad(a, b - a, thick, wall);
                mesh.Quad(overA, overB - overA, thick, wall);
            }
        }
        mesh.Box(from - along * (pier / 2 + 0.015f) - thick * 0.62f + new Vector3(0, 0, height), along * (bay * arches + pier + 0.03f),
            thick * 1.24f, new(0, 0, 0.03f), Paint.White);
    }
}
