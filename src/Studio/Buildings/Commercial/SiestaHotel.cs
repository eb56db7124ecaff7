/*
 * Builds the mesh of a hotel with round, domed rooms along two sides, a larger one in the corner,
 * a bell tower, hammocks in the archways between the rooms, and a pool. Hotel makes the Plot and
 * hands it or its mesh to helpers that add their parts in place; Lounger instead returns a mesh,
 * which Hotel puts down with a heading. Dome and MainDome share Round for the walls and Awning for
 * the cloth. Positions are fixed numbers that depend on each other, so a room cannot move without
 * its archways.
 */
using System.Numerics;

namespace Harborside.Studio;

public sealed class SiestaHotel : ICatalogue
{
    private const uint Coral = 0xFF8E76, Violet = 0x8A5AD0, Amber = 0xF5A92E;
    private static readonly Material White = Paint.Plaster(0xFFFAF0), Arches = Paint.Plaster(Coral);

    public IEnumerable<IStudioWork> Works => GridObject.Building("siestaHotel", 3, Hotel);

    /// <summary>A hotel on 3×3 tiles. A sock muffles the bell in its tower.</summary>
    private static Mesh Hotel()
    {
        var plot = new Plot(3, 3, Paint.Tiles(0xF6E2BC, 0.17f));
        var mesh = plot.Mesh;
        Tower(plot, 0.97f, 0.13f);
        // Two small domes along each side, and a large one in the corner.
        Dome(mesh, 0.42f, 2.60f, entrance: 12);
        Dome(mesh, 0.42f, 1.66f, entrance: 12);
        // 78 degrees mirrors the 12 of the other side about the diagonal, so the rooms on both
        // sides turn their doors towards the pool.
        Dome(mesh, 1.66f, 0.42f, entrance: 78);
        Dome(mesh, 2.60f, 0.42f, entrance: 78);
        MainDome(mesh, new(0.54f, 0.54f, Plot.Slab), 0.43f);
        // An archway reaches 0.02 into the wall at both ends: the rooms at v = 2.60 and 1.66 have
        // a radius of 0.29, so their walls are at 2.31 and 1.95, and the arch runs from 2.33 to
        // 1.93.
        Archway(mesh, new(0.42f, 2.33f, Plot.Slab), new(0.42f, 1.93f, Plot.Slab), Amber);
        Archway(mesh, new(0.42f, 1.39f, Plot.Slab), new(0.42f, 0.95f, Plot.Slab), 0x2FA8B8);
        Archway(mesh, new(0.95f, 0.42f, Plot.Slab), new(1.39f, 0.42f, Plot.Slab), Amber);
        Archway(mesh, new(1.93f, 0.42f, Plot.Slab), new(2.33f, 0.42f, Plot.Slab), 0xE9508C);
        Pool(mesh, new(1.78f, 1.78f, Plot.Slab));
        foreach (var (u, v, height, seed) in new[] { (0.20f, 1.10f, 1.46f, 2), (2.14f, 0.24f, 1.30f, 5), (0.22f, 2.14f, 1.24f, 1) })
            DatePalm(mesh, u, v, height, seed);
        mesh.Put(Lounger(Violet), new(1.10f, 2.62f, Plot.Slab), heading: -62);
        mesh.Put(Lounger(Amber), new(1.42f, 2.72f, Plot.Slab), heading: -74);
        mesh.Put(Lounger(Violet), new(2.68f, 1.20f, Plot.Slab), heading: 152);
        mesh.Put(Sleepers.Sleeper(0x5AC0A0), new(1.42f, 2.72f, Plot.Slab + 0.09f), heading: -74, scale: 0.95f);
        mesh.Put(Umbrellas.Umbrella(Violet, 0xFFF4E0, 0.25f, 0.52f), new(1.20f, 2.48f, Plot.Slab));
        mesh.Put(Umbrellas.Umbrella(Amber, 0xFFF4E0, 0.25f, 0.50f), new(2.74f, 0.98f, Plot.Slab));
        mesh.Agave(new(2.74f, 2.74f, Plot.Slab), 0.17f);
        mesh.Agave(new(2.50f, 2.80f, Plot.Slab), 0.12f);
        return mesh;
    }

    /// <summary>Adds a room with a dome; the angle is the direction of its door.</summary>
    private static void Dome(Mesh mesh, float u, float v, float entrance)
    {
        var (foot, radius) = (new Vector3(u, v, Plot.Slab), 0.29f);
        Round(mesh, foot, radius, 0.44f);
        Wall.Facing(mesh, foot, radius - 0.004f, entrance, 0.20f).ArchedDoor(0.02f, Paint.Planks(Violet), 0.16f, 0.32f);
        // The window is the door's mirror image about the diagonal: a door at 12 degrees gets a
        // window at 78.
        Wall.Facing(mesh, foot, radius - 0.004f, 90 - entrance, 0.12f).Arched(0.01f, 0.16f, 0.10f, 0.17f, cross: false);
        Awning(mesh, foot + new Vector3(0, 0, 0.39f), radius, entrance, 48);
    }

    private static void MainDome(Mesh mesh, Vector3 foot, float radius)
    {
        Round(mesh, foot, radius, 0.86f);
        Wall.Facing(mesh, foot, radius - 0.004f, 45, 0.20f).ArchedDoor(0.02f, Paint.Planks(Violet), 0.16f, 0.32f);
        Awning(mesh, foot + new Vector3(0, 0, 0.40f), radius, 45, 52);
        // The two lower windows, at 4 and 86 degrees, keep clear of the awning, which covers 19 to
        // 71 degrees.
        foreach (var (degrees, sill) in new[] { (4f, 0.16f), (86f, 0.16f), (8f, 0.56f), (45f, 0.56f), (82f, 0.56f) })
            Wall.Facing(mesh, foot, radius - 0.004f, degrees, 0.14f).Arched(0.01f, sill, 0.12f, 0.20f);
    }

    private static void Round(Mesh mesh, Vector3 foot, float radius, float height)
    {
        mesh.Lathe(foot, [new(radius + 0.015f, 0), new(radius + 0.015f, 0.05f), new(radius, 0.05f), new(radius, height)], White, 40,
            sharp: true);
        var eaves = foot + new Vector3(0, 0, height);
        mesh.Lathe(eaves, [new(radius + 0.035f, 0), new(radius + 0.035f, 0.035f), new(radius - 0.01f, 0.035f)], Arches, 40, sharp: true);
        mesh.Dome(eaves + new Vector3(0, 0, 0.03f), radius * 0.97f, White);
    }

    /// <summary>Adds an awning of striped cloth on a part of a round wall.</summary>
    private static void Awning(Mesh mesh, Vector3 middle, float radius, float degrees, float width) =>
        mesh.Sheet((t, down) =>
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees + (t - 0.5f) * width * (1 - 0.15f * down)));
            // The first three quarters of the cloth slope away from the wall, 0.15 out and 0.075
            // down; the last quarter hangs straight down by another 0.045. With eight steps, the
            // fold falls exactly on step 6.
            var fall = MathF.Min(1, down / 0.75f);
            var reach = radius + 0.01f + 0.15f * fall;
            return middle + new Vector3(cos * reach, sin * reach, 0.045f - 0.075f * fall - 0.045f * MathF.Max(0, (down - 0.75f) * 4));
        }, Paint.Plaster(Violet) with { Pattern = (uv, c) => (int)(uv.X * 7) % 2 == 0 ? c : Colour.Linear(0xFFF4E0) }, 21, 8);

    /// <summary>Adds an archway with a hammock in which somebody sleeps.</summary>
    private static void Archway(Mesh mesh, Vector3 from, Vector3 to, uint cloth)
    {
        mesh.Arcade(from, to, 0.60f, 1, Arches, 0.11f, 0.06f);
        var way = to - from;
        // The side on which the hammock hangs, towards the pool. The exact test works because both
        // ends get the same literal; an archway must run along u or v.
        var front = way.X == 0 ? Vector3.UnitX : Vector3.UnitY;
        Vector3 At(float t, float side)
        {
            // The sine runs from 0.08 to 0.92 of a half turn, not from 0 to 1, so the cloth keeps
            // a half width of 0.046 at its ends and does not shrink to a point. In the middle it
            // is 0.105.
            var wide = 0.105f * MathF.Pow(MathF.Sin(MathF.PI * (0.08f + 0.84f * t)), 0.6f);
            var belly = 1 - side * side;
            // The edges sag from 0.36 to 0.21 halfway along, and belly lowers the middle line by
            // another 0.05 there, to 0.16.
            return Vector3.Lerp(from, to, 0.05f + 0.90f * t) + front * (0.05f + side * wide)
                + new Vector3(0, 0, 0.36f - 0.15f * 4 * t * (1 - t) - 0.05f * belly * MathF.Sin(MathF.PI * t));
        }
        mesh.Sheet((t, side) => At(t, side * 2 - 1), Paint.Stripes(cloth, 0xFFF4E0) with { Glow = 0.25f }, 20, 8, new(way.Length(), 0.2f));
        mesh.Put(Sleepers.Sleeper(way.X == 0 ? 0xFFFFFFu : 0x5AC0A0u), At(0.54f, 0), way.X == 0 ? -90 : 0, scale: 0.86f);
    }

    private static void Tower(Plot plot, float u, float v)
    {
        const float width = 0.30f, open = 0.58f;
        var (mesh, shaft) = (plot.Mesh, plot.Box(u, v, width, width, 1.48f, White));
        foreach (var z in new[] { 0.62f, 1.08f }) shaft.Band(z, 0.035f, Arches, 0.015f);
        foreach (var z in new[] { 1.46f, 1.48f + open }) shaft.Band(z, 0.05f, Arches, 0.045f);
        foreach (var wall in shaft.Walls)
            foreach (var z in new[] { 0.76f, 1.22f }) wall.Arched(0.10f, z, 0.10f, 0.22f, cross: false);
        // There are only three posts, so that the sock stays visible.
        foreach (var (x, y) in new[] { (0, 0), (1, 0), (0, 1) })
            plot.Box(u - 0.015f + x * (width - 0.02f), v - 0.015f + y * (width - 0.02f), 0.05f, 0.05f, open, White, shaft.Top);
        // The centre of the shaft's top, from which the bell, its beam and the dome are placed.
        var foot = shaft.Min + new Vector3(width / 2, width / 2, shaft.Size.Z);
        mesh.Dome(foot + new Vector3(0, 0, open + 0.05f), 0.165f, Paint.Lacquer(Violet), 1.25f);

        var bell = foot + new Vector3(0, 0, 0.30f);
        mesh.Lathe(bell, [new(0.130f, 0), new(0.108f, 0.03f), new(0.085f, 0.14f), new(0.060f, 0.21f), new(0, 0.24f)], Paint.Gold, 24);
        mesh.Beam(bell + new Vector3(0, 0, 0.22f), bell + new Vector3(0, 0, 0.30f), 0.03f, Paint.Dark);
        mesh.Put(Clay.Model(0.24f, figure =>
        {
            var wool = Fabric.Rings(0xE8503C, 0xFFFFFF, 0.30f);
            figure.Add(Shape.Drum(new(0, 0.16f, 0), 0.60f, 0.58f, 0.12f, 0.08f), new(0x2F86D0));
            figure.Add(Shape.Melt(0.25f, Shape.Limb(new(0, 0, 0), new(0, -0.62f, 0.06f), 0.52f, 0.30f),
                Shape.Limb(new(0, -0.66f, 0.06f), new(0, -0.76f, 0.62f), 0.29f, 0.24f)), wool);
            figure.Add(Shape.Ball(new(0, -0.77f, 0.74f), 0.25f), new(0x2F86D0));
        }), bell, heading: 62);
    }

    private static void DatePalm(Mesh mesh, float u, float v, float height, int seed)
    {
        mesh.Palm(u, v, height, seed);
        // PalmTop must get the same four values as Palm, or the dates hang beside the crown.
        var top = Plants.PalmTop(u, v, height, seed);
        for (var i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 4 + 0.78f);
            var stem = top + new Vector3(cos * 0.12f, sin * 0.12f, -0.07f);
            // The two remainders take the dates in turn through three places around the stem, (-1,
            // -1), (0, 1) and (1, 0), while each date hangs 0.026 lower than the one before.
            for (var date = 0; date < 9; date++)
                mesh.Ellipsoid(stem + new Vector3(0.030f * (date % 3 - 1), 0.030f * (date * 2 % 3 - 1), -0.026f * date),
                    new(0.027f, 0.027f, 0.034f), Paint.Lacquer(date % 2 == 0 ? 0xF08A1Eu : 0xC8601Eu), 6);
        }
    }

    /// <summary>Adds a pool in the shape of a pillow, with a guest on an air mattress.</summary>
    private static void Pool(Mesh mesh, Vector3 middle)
    {
        Vector3 Edge(float turn, float by, float z)
        {
            var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
            // The edge is a superellipse with the exponent 3.2, between a circle and a square:
            // 0.74 from the middle along the axes and about 0.84 along the diagonals. Sine and
            // cosine are never both 0, so the divisor cannot be 0.
            var reach = 0.74f / MathF.Pow(MathF.Pow(MathF.Abs(cos), 3.2f) + MathF.Pow(MathF.Abs(sin), 3.2f), 1 / 3.2f) + by;
            return middle + new Vector3(cos * reach, sin * reach, z);
        }
        mesh.Sheet((t, x) => Edge(t, 0.085f, 0.06f * x), White, 72, 1);
        mesh.Sheet((t, x) => Edge(t, 0.085f - 0.085f * x, 0.06f), White, 72, 1);
        // The inner wall goes down to 0.03, below the water at 0.035, so no gap opens at the edge.
        mesh.Sheet((t, x) => Edge(t, 0, 0.06f - 0.03f * x), Paint.Lacquer(0x2499B0), 72, 1);
        const int steps = 72;
        for (var i = 0; i < steps; i++)
        {
            Vertex At(Vector3 p) => new(p, Vector3.UnitZ, new(p.X, p.Y));
            // The water is a fan of triangles with the same 72 steps as the walls, so its corners
            // lie on them. The uv comes from the position, which lets the pattern run on across
            // the triangles.
            mesh.Add(At(middle + new Vector3(0, 0, 0.035f)), At(Edge(i / (float)steps, 0, 0.035f)), At(Edge((i + 1f) / steps, 0, 0.035f)),
                Paint.Water);
        }
        var raft = middle + new Vector3(0.10f, 0.02f, 0.06f);
        // across is along after a quarter turn. This direction is about -63 degrees, which the
        // sleeper's heading below repeats by hand, so change them together.
        Vector3 along = Vector3.Normalize(new(0.5f, -1, 0)), across = new(-along.Y, along.X, 0);
        for (var i = 0; i < 5; i++)
            mesh.Tube(t => raft + across * (i - 2) * 0.058f + along * (0.27f - 0.54f * t), 0.032f,
                Paint.Lacquer(i % 2 == 0 ? Amber : 0xFFF4E0), 8, 10);
        mesh.Tube(t => raft + along * 0.25f + across * (0.13f - 0.26f * t) + new Vector3(0, 0, 0.02f), 0.045f, Paint.Lacquer(Amber), 8, 10);
        mesh.Put(Sleepers.Sleeper(0xE9508C, 0xE9508C), raft + new Vector3(0, 0, 0.025f), heading: -63, scale: 1.2f);
        mesh.Put(Animals.Duck(), middle + new Vector3(-0.38f, 0.34f, 0.035f), heading: 30);
    }

    /// <summary>Builds a sunlounger whose head is towards u.</summary>
    private static Mesh Lounger(uint cloth)
    {
        var mesh = new Mesh();
        mesh.Box(new(-0.26f, -0.095f, 0.07f), new(0.40f, 0, 0), new(0, 0.19f, 0), new(0, 0, 0.03f), Paint.Stripes(cloth, 0xFFF4E0));
        mesh.Box(new(0.14f, -0.095f, 0.07f), new(0.14f, 0, 0.12f), new(0, 0.19f, 0), new(-0.01f, 0, 0.03f), Paint.Stripes(cloth, 0xFFF4E0));
        foreach (var u in new[] { -0.24f, 0.10f })
            foreach (var v in new[] { -0.072f, 0.072f }) mesh.Beam(new(u, v, 0), new(u, v, 0.07f), 0.025f, Paint.White);
        return mesh;
    }
}
