/*
 * Builds a snowman in one mesh from overlapping solids at fixed positions, so the parts need no
 * joining. The face parts lie towards positive x, and the optional scarf comes last.
 */
using System.Numerics;

namespace Harborside.Studio;

public static class Snowmen
{
    /// <summary>A snowman of three balls with a carrot, 1 high without a hat. Stands on its origin and faces u.</summary>
    public static Mesh Snowman(uint? scarf = null)
    {
        var mesh = new Mesh();
        var (coal, twig) = (Paint.Lacquer(0x3A3444), Paint.Plaster(0x8A5A38));
        foreach (var (z, radius) in new[] { (0.24f, 0.30f), (0.60f, 0.225f), (0.88f, 0.165f) })
            mesh.Ellipsoid(new(0, 0, z), new(radius, radius, radius * 0.94f), Snow.White, 20);
        mesh.Lathe(Vector3.Zero, [new(0.34f, 0), new(0.28f, 0.05f), new(0.20f, 0.07f)], Snow.White, 20);
        mesh.Turn(new(0.14f, 0, 0.87f), new(1, 0, -0.08f), [new(0.042f, 0), new(0.030f, 0.08f), new(0, 0.20f)], Paint.Plaster(0xFF8A1E),
            12);
        foreach (var side in new[] { -1, 1 }) mesh.Ellipsoid(new(0.148f, side * 0.064f, 0.925f), new(0.030f), coal, 8);
        // The squares bend the row of coals into a smile: i = 0 lies at z 0.800, i = 2 at 0.832
        // and further back, at x 0.126 instead of 0.150, to follow the round head.
        for (var i = -2; i <= 2; i++)
            mesh.Ellipsoid(new(0.150f - 0.006f * i * i, i * 0.034f, 0.800f + 0.008f * i * i), new(0.014f), coal, 6);
        foreach (var z in new[] { 0.54f, 0.65f }) mesh.Ellipsoid(new(0.222f - (z - 0.6f) * 0.12f, 0, z), new(0.024f), coal, 8);
        // Only null leaves out the scarf; the colour 0 still gives one.
        if (scarf is not { } wool) return mesh;
        var knit = Paint.Plaster(wool);
        mesh.Ring(new(0, 0, 0.755f), new(0.155f, 0, 0.01f), new(0, 0.155f, 0), 0.046f, knit, 24, 10);
        mesh.Beam(new(0.185f, 0.09f, 0.755f), new(0.245f, 0.13f, 0.47f), 0.075f, Wool.Striped(0.05f, false, wool, wool, 0xFFFFFF));
        return mesh;
    }
}
