/*
 * Builds one kind of building for the catalogue, a house on 2×2 tiles, in three colour schemes.
 * Works hands GridObject.Building one function per scheme, and each call of such a function runs
 * House and gives a fresh mesh. House places everything in plot coordinates on one shared mesh:
 * two wings along the low u and low v sides, arcades along the other two, then the contents of the
 * courtyard. Chair builds its own small mesh around the origin, which House puts in place seven
 * times.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class CourtyardHouse : ICatalogue
{
    public IEnumerable<IStudioWork> Works => GridObject.Building("courtyardHouse", 2,
        () => House(new(0xFFA488, 0xFFF8EC, 0x8A5AD0)),
        () => House(new(0xFFDF98, 0xFFF8EC, 0x2499B0)),
        () => House(new(0xF6F0E4, 0xFFB49A, 0xE8603C)));

    /// <summary>A house around a courtyard on 2×2 tiles. Seven chairs stand in the narrow shadow of a palm.</summary>
    private static Mesh House(Scheme scheme)
    {
        var plot = new Plot(2, 2, Paint.Tiles(0xF6E2BC, 0.17f));
        var mesh = plot.Mesh;
        var wall = Paint.Plaster(scheme.Wall);
        // The scheme's roof colour goes to the trim, the dome and the corner pillar. The flat
        // roofs have a fixed tile colour.
        var trim = Paint.Plaster(scheme.Roof);
        var roof = Paint.Tiles(0xF2DCB4, 0.11f);
        const float from = 0.14f, to = 1.86f, deep = 0.36f, tall = 0.62f, low = 0.32f;
        // Both wings start at the same corner and overlap in a square of 0.36. This wing is 0.12
        // lower, so the two flat roofs do not lie in one plane there.
        var left = plot.Box(from, from, deep, to - from, tall - 0.12f, wall);
        var back = plot.Box(from, from, to - from, deep, tall, wall);
        left.Flat(roof, trim);
        back.Flat(roof, trim);
        // The left wing covers the first 0.36 of this wall, so the arches begin at 0.46. The last
        // one ends at 1.39 + 0.18 = 1.57 of the 1.72 available.
        for (var i = 0; i < 4; i++) back.Left.Arched(0.46f + i * 0.31f, 0.12f, 0.18f, 0.34f, trim, cross: false);
        for (var i = 0; i < 3; i++) left.Right.Arched(0.20f + i * 0.34f, 0.08f, 0.18f, 0.32f, trim, cross: false);
        back.Right.ArchedDoor(0.09f, Paint.Planks(scheme.Accent), 0.18f, 0.38f, trim);
        left.Left.Arched(0.09f, 0.12f, 0.18f, 0.28f, trim);
        mesh.Lathe(new(0.32f, 0.32f, back.Top), [new(0.18f, 0), new(0.18f, 0.14f), new(0.16f, 0.25f), new(0.09f, 0.33f), new(0, 0.355f)],
            trim, 32);
        // The gold tip starts 0.01 below the top of the dome at 0.355, so no gap shows between
        // them.
        mesh.Lathe(new(0.32f, 0.32f, back.Top + 0.345f), [new(0.02f, 0), new(0.032f, 0.04f), new(0, 0.10f)], Paint.Gold, 12);

        mesh.Arcade(new(from + deep + 0.10f, to - 0.05f, Plot.Slab), new(to - 0.05f, to - 0.05f, Plot.Slab), low, 4, wall, 0.14f, 0.09f);
        mesh.Arcade(new(to - 0.05f, to - 0.05f, Plot.Slab), new(to - 0.05f, from + deep + 0.06f, Plot.Slab), low, 4, wall, 0.14f, 0.09f);
        // The two arcades meet at (1.81, 1.81). This pillar runs from 1.71 to 1.91 on both axes,
        // so it is centred on the joint and hides it.
        var pillar = plot.Box(to - 0.15f, to - 0.15f, 0.20f, 0.20f, low + 0.05f, trim);
        mesh.LiveCat(new(to, to, pillar.Top));

        Vector3 palm = new(0.70f, 1.28f, 0);
        mesh.Palm(palm.X, palm.Y, 1.42f, 7);
        var shade = Paint.Plaster(0x9A7C6A);
        // The shadow is a thin solid strip along the diagonal, not a result of the lighting. It
        // and the chairs are placed relative to the palm, so they move along with it.
        mesh.Box(palm + new Vector3(0.02f, -0.05f, 0.030f), new(0.62f, -0.62f, 0), new(0.055f, 0.055f, 0), new(0, 0, 0.003f), shade);
        // Equal steps in +u and -v keep the chairs on the middle line of the strip. The last is at
        // offset (0.632, -0.612), just before the strip ends.
        for (var i = 0; i < 7; i++) mesh.Put(Chair(i % 2 == 0 ? scheme.Accent : 0xF5A92E),
            palm + new Vector3(0.14f + i * 0.082f, -0.12f - i * 0.082f, 0.032f), heading: -45);

        plot.Box(1.06f, 1.10f, 0.34f, 0.34f, 0.07f, trim);
        mesh.Quad(new(1.10f, 1.14f, 0.098f), new(0.26f, 0, 0), new(0, 0.26f, 0), Paint.Water);
        mesh.Lathe(new(1.23f, 1.27f, 0.09f), [new(0.03f, 0), new(0.02f, 0.09f), new(0.07f, 0.13f), new(0, 0.12f)], trim, 16);

        Vector3 a = new(0.48f, 0.48f, 0.66f), b = new(0.50f, 1.30f, 0.60f), c = new(1.36f, 0.50f, 0.72f);
        // The awning is a triangle: y = 0 gives point a for every x, while y = 1 runs from b to c.
        // The subtracted term is zero along both sides from a, so these stay straight. It is
        // largest at x = 0.5, y = 1, where the cloth hangs 0.12 lower.
        mesh.Sheet((x, y) => a + (b - a) * y * (1 - x) + (c - a) * y * x - new Vector3(0, 0, 0.12f * y * 4 * x * (1 - x) * y),
            Paint.Plaster(scheme.Accent) with
            {
                Glow = 0.12f,
                Pattern = (uv, k) => uv.Y * 7 % 1 < 0.22f ? Vector3.Lerp(k, Vector3.One, 0.45f) : k,
            }, 16, 12);
        mesh.Agave(new(1.60f, 1.60f, 0.02f), 0.10f);
        mesh.Put(Umbrellas.Umbrella(scheme.Accent, 0xFFFFFF, 0.17f, 0.34f), new(1.50f, 0.30f, back.Top));
        plot.Box(1.14f, 0.24f, 0.24f, 0.13f, 0.05f, Paint.Planks(scheme.Accent), back.Top + 0.01f);
        return mesh;
    }

    private static Mesh Chair(uint colour)
    {
        var (mesh, paint) = (new Mesh(), Paint.Lacquer(colour));
        mesh.Box(new(-0.034f, -0.036f, 0.052f), new(0.068f, 0, 0), new(0, 0.072f, 0), new(0, 0, 0.020f), paint);
        mesh.Box(new(-0.040f, -0.036f, 0.052f), new(0.020f, 0, 0), new(0, 0.072f, 0), new(0, 0, 0.115f), paint);
        // The four legs line up with the corners of the seat and rise to 0.055, which is 0.003
        // into the seat.
        foreach (var u in new[] { -0.034f, 0.016f })
            foreach (var v in new[] { -0.036f, 0.018f }) mesh.Box(new(u, v, 0), new(0.018f, 0, 0), new(0, 0.018f, 0), new(0, 0, 0.055f),
                paint);
        return mesh;
    }
}
