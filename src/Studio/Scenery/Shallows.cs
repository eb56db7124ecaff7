/*
 * Makes pictures of things in shallow water: plants or a rowing boat under one key, ice floes
 * under the other. Works gives each key a list of builders, and each builder fills a new mesh.
 * Pad, Lily and Bottle append to the mesh they are given, in coordinates where (0.5, 0.5) is the
 * middle of the tile. Variation comes from seeds and loop indexes, not from state kept between
 * calls.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Plants, ice floes and boats in shallow water.</summary>
public sealed class Shallows : ICatalogue
{
    public IEnumerable<IStudioWork> Works =>
    [
        .. GridObject.Scenery("seaweed", () => WaterLilies(1), () => Reeds(1), () => Skiff(0xE8503A), () => Reeds(2),
            () => WaterLilies(2, hasBottle: true)),
        .. GridObject.Scenery("iceFloe", () => Floes(1), () => Floes(2), () => Floes(3), () => Floes(4), () => Floes(5)),
    ];

    /// <summary>Builds ice floes, which replace plants in cold water.</summary>
    private static Mesh Floes(int seed)
    {
        var mesh = new Mesh();
        // Trio repeats after three seeds, so seeds 1 and 4 share positions and sizes, and differ
        // only in the seeds passed to Floe.
        foreach (var (i, (u, v, size)) in Woodland.Trio(seed).Index()) mesh.Floe(u, v, 0.30f * size, 0.05f + 0.03f * size, seed + i);
        return mesh;
    }

    /// <summary>Builds water lilies, with an optional message in a bottle.</summary>
    private static Mesh WaterLilies(int seed, bool hasBottle = false)
    {
        var mesh = new Mesh();
        for (var i = 0; i < 9; i++)
        {
            // Steps of 2.4 radians, close to the golden angle, with a square root for the distance
            // spread the leaves evenly over a disc. The distance grows from about 0.07 to 0.35.
            var (sin, cos) = MathF.SinCos(i * 2.4f + seed);
            var away = 0.36f * MathF.Sqrt((i + 0.3f) / 9);
            // Each leaf lies 0.002 higher than the one before, so that overlapping leaves don't
            // share a plane.
            Pad(mesh, new(0.5f + cos * away, 0.5f + sin * away, 0.010f + 0.002f * i), 0.075f + 0.055f * Noise.Hash(i, seed), i + seed);
        }
        foreach (var (u, v, size) in new[] { (0.42f, 0.46f, 1f), (0.68f, 0.62f, 0.75f) }) Lily(mesh, new(u, v, 0.03f), size);
        if (hasBottle) Bottle(mesh, new(0.58f, 0.56f, 0.02f), seed);
        return mesh;
    }

    /// <summary>
    /// Adds a round leaf with a notch. The angle covers a full turn less 0.5 radians, which leaves
    /// a gap centred on the direction turn, and the height grows with the square of far, so the
    /// edge curls up.
    /// </summary>
    private static void Pad(Mesh mesh, Vector3 middle, float radius, int seed)
    {
        var turn = seed * 1.7f;
        Vector3 At(float way, float far)
        {
            var (sin, cos) = MathF.SinCos(turn + 0.25f + way * (MathF.Tau - 0.5f));
            return middle + new Vector3(cos * radius * far, sin * radius * far, 0.012f * far * far);
        }
        mesh.Sheet((way, far) => At(way, far * 0.86f), Paint.Plaster(seed % 3 == 0 ? 0x8CCB4Eu : 0x6DB843u), 22, 3);
        // The darker rim starts at 0.86, where the inner sheet ends, and has the same 22 steps
        // around, so the two meet.
        mesh.Sheet((way, far) => At(way, 0.86f + far * 0.14f), Paint.Plaster(0x4E9A3Cu), 22, 2);
    }

    private static void Lily(Mesh mesh, Vector3 middle, float size)
    {
        for (var i = 0; i < 13; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            // The first eight petals form a low, wide ring, and the other five a higher, narrower
            // one inside it.
            var (away, up) = i < 8 ? (0.050f, 0.010f) : (0.026f, 0.032f);
            mesh.Ellipsoid(middle + new Vector3(cos * away, sin * away, up) * size, new Vector3(0.030f, 0.030f, 0.022f) * size,
                Paint.Plaster(i < 8 ? 0xFF8FC0u : 0xFFD3E6u), 7);
        }
        mesh.Ellipsoid(middle + new Vector3(0, 0, 0.052f) * size, new(0.018f * size), Paint.Plaster(0xFFC83C), 6);
    }

    /// <summary>Builds a clump of reeds in shallow water, with lily leaves at its foot.</summary>
    private static Mesh Reeds(int seed)
    {
        var mesh = new Mesh();
        for (var i = 0; i < 34; i++)
        {
            float Chance(int k) => Noise.Hash(i, seed, k) - 0.5f;
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var foot = new Vector3(0.48f, 0.46f, 0) + new Vector3(cos, sin, 0) * (0.24f * MathF.Sqrt(i / 34f));
            var tip = foot + new Vector3(0.16f * cos + 0.1f * Chance(3), 0.16f * sin + 0.1f * Chance(4), 0.46f + 0.26f * Chance(5));
            // Every fifth stem carries a cob and stays straight and evenly thin. The others droop
            // by 0.10 at the end, so a cob placed at tip would float above them.
            var hasCob = i % 5 == 0;
            mesh.Tube(t => Vector3.Lerp(foot, tip, t) - new Vector3(0, 0, hasCob ? 0 : 0.10f * t * t * t),
                t => hasCob ? 0.010f : 0.025f * (1.08f - t), Paint.Plaster((i % 3) switch { 0 => 0x9CCB4Au, 1 => 0x62A83Au, _ => 0x7DBB40u }), 8, 5);
            if (!hasCob) continue;
            mesh.Turn(tip - new Vector3(0, 0, 0.03f), Vector3.UnitZ,
                [new(0, 0), new(0.026f, 0.02f), new(0.026f, 0.10f), new(0, 0.12f)], Paint.Plaster(0x8A5430), 10);
        }
        for (var i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            Pad(mesh, new(0.74f + 0.10f * cos, 0.76f + 0.14f * sin, 0.01f + 0.002f * i), 0.06f + 0.015f * i, i + seed);
        }
        Lily(mesh, new(0.78f, 0.74f, 0.03f), 0.8f);
        return mesh;
    }

    /// <summary>Builds a moored rowing boat with one oar.</summary>
    private static Mesh Skiff(uint colour)
    {
        var mesh = new Mesh();
        // The boat gets its own mesh around its own middle, so that Put can turn hull, benches,
        // oar and foam together. Anything added to boat after Put would be missing from the
        // result.
        var boat = new Mesh();
        var hull = new Hull(0.86f, 0.38f, 0.15f) { Sheer = 0.08f };
        boat.Merge(hull.Build(Paint.Lacquer(colour), Paint.Planks(0xD8A868), Paint.White, Paint.White, sunk: 0.08f), Vector3.Zero);
        foreach (var x in new[] { -0.20f, 0.10f })
            boat.Box(new(x, -0.17f, 0.10f), new(0.10f, 0, 0), new(0, 0.34f, 0), new(0, 0, 0.022f), Paint.Wood);
        boat.Beam(new(-0.30f, 0.05f, 0.14f), new(0.34f, 0.10f, 0.17f), 0.020f, Paint.Planks(0xE8C890));
        boat.Box(new(0.26f, 0.06f, 0.16f), new(0.13f, 0.012f, 0.004f), new(-0.006f, 0.07f, 0), new(0, 0, 0.014f), Paint.Planks(0xE8C890));
        boat.Foam(hull, 0.035f);
        mesh.Put(boat, new(0.52f, 0.56f, 0), heading: -24);
        mesh.Lathe(new(0.88f, 0.16f, -0.05f), [new(0.040f, 0), new(0.036f, 0.38f), new(0, 0.40f)], Paint.Trunk, 10);
        mesh.Lathe(new(0.88f, 0.16f, 0.22f), [new(0.044f, 0), new(0.044f, 0.05f)], Paint.White, 10);
        mesh.Foam(0.88f, 0.16f, 0.045f, 0.025f);
        // Both ends are in tile coordinates, so the rope doesn't follow if the boat is moved or
        // turned.
        mesh.Rope(new(0.88f, 0.16f, 0.22f), new(0.86f, 0.40f, 0.20f), 0.05f);
        return mesh;
    }

    /// <summary>
    /// Adds a leaning bottle from profiles along one axis, up. Between 0.03 and 0.14 there is no
    /// glass, so the pale cylinder shows, and the red band is 0.003 wider to stay visible on it.
    /// </summary>
    private static void Bottle(Mesh mesh, Vector3 foot, int seed)
    {
        var (sin, cos) = MathF.SinCos(0.2f + seed * 0.8f);
        var up = Vector3.Normalize(new(cos * 0.7f, sin * 0.7f, 0.55f));
        var glass = new Material(Colour.Linear(0x8ADCC0)) { Gloss = 0.9f, Glow = 0.35f };
        mesh.Turn(foot, up, [new(0, 0), new(0.055f, 0.01f), new(0.058f, 0.03f)], glass, 18);
        mesh.Turn(foot, up, [new(0.052f, 0.03f), new(0.052f, 0.14f)], Paint.Plaster(0xFFF4D8), 18);
        mesh.Turn(foot, up, [new(0.058f, 0.14f), new(0.05f, 0.17f), new(0.024f, 0.20f), new(0.024f, 0.25f)], glass, 18);
        mesh.Turn(foot, up, [new(0.022f, 0.25f), new(0.026f, 0.29f), new(0, 0.29f)], Paint.Wood, 12, sharp: true);
        mesh.Turn(foot, up, [new(0.055f, 0.07f), new(0.055f, 0.10f)], Paint.Lacquer(0xE23B3B), 18);
        mesh.Foam(foot.X, foot.Y, 0.05f, 0.03f, seed);
    }
}
