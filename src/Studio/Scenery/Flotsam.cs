/*
 * Builds beach finds and sea rocks for two kinds of scenery. Works passes builders to
 * GridObject.Scenery, and the seed in each one varies turn, place and shape. Tilted things, such
 * as the hull and the crate, are first built around their own origin and then put into the scene
 * mesh, so that sand and shells stay level. Wreck reuses a whole Crate scene as cargo, and the
 * rocks share one gull mesh that is built once for the type.
 */
using System.Numerics;

namespace Harborside.Studio;

/// <summary>Things that the sea has washed onto beaches and rocks.</summary>
public sealed class Flotsam : ICatalogue
{
    public IEnumerable<IStudioWork> Works =>
    [
        .. GridObject.Scenery("driftCrate", () => Strand(0), () => Strand(5), () => Crate(2), () => Wreck(6)),
        .. GridObject.Scenery("gullRock", () => SeaRock(1), () => SeaRock(2), () => SeaRock(3, hasGull: true)),
    ];

    /// <summary>Builds pale, worn stones with bushes and a shell.</summary>
    private static Mesh Strand(int seed)
    {
        var mesh = new Mesh();
        foreach (var (i, (u, v, size)) in Woodland.Trio(seed).Index())
            mesh.Rock(new(u, v, 0), 0.20f * size, seed + i, i == 1 ? 0xE0D4C0u : 0xCDBFA8u);
        mesh.Bush(0.56f, 0.58f, 0.13f, 0x8DB84A, seed, flowers: true);
        mesh.Bush(0.74f, 0.74f, 0.10f, 0xA4C458, seed + 1);
        mesh.Bush(0.40f, 0.66f, 0.09f, 0x7FAE48, seed + 2);
        Shell(mesh, new(0.86f, 0.82f, 0));
        return mesh.AboveGround();
    }

    /// <summary>Builds the ribs of a wrecked boat, and its cargo.</summary>
    private static Mesh Wreck(int seed)
    {
        const int ribs = 7;
        var (mesh, hull) = (new Mesh(), new Mesh());
        var (wood, pale) = (Paint.Plaster(0xA87C50), Paint.Planks(0xC49A68));
        // The keel is flat in the middle and rises at both ends: the cube gives 0.10 at t = 0 and
        // 1, but 0.0125 at t = 0.25.
        hull.Tube(t => new(-0.52f + 1.04f * t, 0, 0.10f * MathF.Pow(MathF.Abs(2 * t - 1), 3)), 0.030f, wood, 16);
        for (var i = 0; i < ribs; i++)
        {
            var x = -0.42f + 0.84f * i / (ribs - 1);
            // The hull's outline is an ellipse with half-length 0.56, so x must stay within that
            // or the root becomes NaN. The end ribs at 0.42 get a width of about 0.18.
            var width = 0.27f * MathF.Sqrt(1 - MathF.Pow(x / 0.56f, 2));
            foreach (var side in new[] { -1, 1 })
            {
                // Side -1 keeps the full height of 0.30, which the planks rely on; the other side
                // is shortened by chance, as if broken.
                var height = 0.30f * (side < 0 ? 1 : 0.5f + 0.5f * Noise.Hash(i, seed));
                hull.Tube(t => new(x, side * width * MathF.Sin(t * 1.5f), height * t * t), 0.020f, wood, 8);
            }
        }
        for (var plank = 0; plank < 3; plank++)
        {
            // Each plank covers 0.15 of the rib curve and starts 0.18 after the last, which leaves
            // gaps of 0.03; the top one ends at 0.96.
            var low = 0.45f + 0.18f * plank;
            var from = -0.44f + 0.10f * plank;
            var to = 0.46f - 0.22f * Noise.Hash(plank, seed, 1);
            // This repeats the rib formula for side -1, with 0.29 in place of 0.27 so that the
            // planks lie just outside the ribs. Change both together.
            hull.Sheet((x, t) =>
            {
                var (along, up) = (float.Lerp(from, to, x), low + 0.15f * t);
                return new(along, -0.29f * MathF.Sqrt(1 - MathF.Pow(along / 0.56f, 2)) * MathF.Sin(up * 1.5f), 0.30f * up * up);
            }, pale, 10, 2);
        }
        mesh.Put(hull, new(0.50f, 0.46f, -0.04f), heading: seed * 25 + 10, lean: 12);
        // The cargo brings its own sand, driftwood and shells along, also at 0.55. The crate's
        // place of (0.48, 0.42) shrinks to (0.264, 0.231) before the offset is added.
        mesh.Merge(Crate(seed).Scaled(0.55f, Vector3.Zero), new(0.50f, 0.48f, 0));
        mesh.Ellipsoid(new(0.36f, 0.52f, -0.04f), new(0.30f, 0.18f, 0.10f), Paint.Plaster(0xF6DDA0), 16);
        return mesh.AboveGround();
    }

    /// <summary>Builds a half-buried crate with a stamp.</summary>
    private static Mesh Crate(int seed)
    {
        var (mesh, crate) = (new Mesh(), new Mesh());
        const float half = 0.17f, high = 0.28f;
        crate.Box(new(-half, -half, 0), new(half * 2, 0, 0), new(0, half * 2, 0), new(0, 0, high), Paint.Planks(0xB98450));
        foreach (var (x, y) in new[] { (-1, -1), (1, -1), (1, 1), (-1, 1) })
            crate.Box(new(x * half - 0.025f, y * half - 0.025f, 0), new(0.05f, 0, 0), new(0, 0.05f, 0), new(0, 0, high + 0.02f),
                Paint.Wood);
        foreach (var side in new[] { -1, 1 })
        {
            crate.Beam(new(-half, side * half, high), new(half, side * half, high), 0.045f, Paint.Wood);
            crate.Beam(new(side * half, -half, high), new(side * half, half, high), 0.045f, Paint.Wood);
        }
        // The dark gap of a missing board.
        crate.Box(new(-0.10f, half, 0.16f), new(0.09f, 0, 0), new(0, 0.012f, 0), new(0, 0, 0.08f), Paint.Dark);
        crate.Box(new(-0.06f, -0.08f, high), new(0.14f, 0, 0), new(0, 0.16f, 0), new(0, 0, 0.012f), Paint.White);
        // The red field is inset by 0.018 on all sides and ends 0.004 above the white one, so the
        // two surfaces don't coincide.
        crate.Box(new(-0.042f, -0.062f, high + 0.010f), new(0.104f, 0, 0), new(0, 0.124f, 0), new(0, 0, 0.006f), Paint.Lacquer(0xE2504A));
        for (var i = 0; i < 2; i++)
        {
            var x = -0.12f + i * 0.20f;
            // The strip lies flat until t = 0.86, where it is at 0.172, just past the crate's edge
            // at 0.17. From there it hangs down, by 0.154 at t = 1.
            crate.Sheet((across, t) => new(x + across * 0.045f + 0.03f * MathF.Sin(t * 7 + i), -0.12f + t * 0.34f,
                high + 0.035f - 0.22f * MathF.Max(0, t - 0.86f) * 5),
                Paint.Lacquer(i == 0 ? 0x4C8A3Au : 0x6FA83Eu), 2, 14);
        }
        var sand = Paint.Plaster(0xF6DDA0);
        // The negative height sinks the leaning crate; the sand is added afterwards, in scene
        // coordinates, to cover its foot.
        mesh.Put(crate, new(0.48f, 0.42f, -0.09f), heading: seed * 37 - 20, lean: 13);
        mesh.Ellipsoid(new(0.42f, 0.56f, -0.03f), new(0.34f, 0.20f, 0.11f), sand, 16);
        mesh.Ellipsoid(new(0.64f, 0.44f, -0.03f), new(0.17f, 0.27f, 0.10f), sand, 16);
        var wood = Paint.Plaster(0xB8AEA2);
        // The seed moves both ends of the driftwood: seed 2 runs from (0.32, 0.86) to (0.82,
        // 0.80).
        var (from, to) = (new Vector3(0.20f + 0.06f * seed, 0.86f, 0.03f), new Vector3(0.82f, 0.70f + 0.05f * seed, 0.05f));
        mesh.Tube(t => Vector3.Lerp(from, to, t) + new Vector3(0, 0.03f * MathF.Sin(t * 6), 0.03f * MathF.Sin(t * 3.1f)), t =>
            0.036f - 0.02f * t, wood, 14);
        mesh.Beam(Vector3.Lerp(from, to, 0.6f) + new Vector3(0, 0, 0.02f),
            Vector3.Lerp(from, to, 0.75f) + new Vector3(0.03f, -0.08f, 0.12f), 0.024f, wood);
        foreach (var (u, v) in new[] { (0.84f, 0.46f), (0.16f, 0.72f) }) Shell(mesh, new(u, v, 0));
        return mesh.AboveGround();
    }

    /// <summary>
    /// Adds a fan of five ribs to the given mesh, at 18, 54, 90, 126 and 162 degrees. They start at
    /// the same place and widen outwards from 0.008 to 0.021.
    /// </summary>
    private static void Shell(Mesh mesh, Vector3 place)
    {
        for (var i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.PI / 5);
            mesh.Tube(t => place + new Vector3(cos * 0.06f * t, sin * 0.06f * t, 0.016f + 0.02f * MathF.Sin(t * 2.6f)), t =>
                0.008f + 0.013f * t, Paint.Lacquer(0xFFF4EC), 4, 6);
        }
    }

    /// <summary>Builds a rock in the sea. A gull can stand on it on one leg; the other wears a sock.</summary>
    private static Mesh SeaRock(int seed, bool hasGull = false)
    {
        var mesh = new Mesh();
        var peak = Vector3.Zero;
        foreach (var (u, v, size) in new[] { (0.46f, 0.40f, 0.27f), (0.72f, 0.56f, 0.17f), (0.36f, 0.72f, 0.14f) })
        {
            var angle = seed * 2.1f;
            // Seed 1 uses the table as it is; other seeds stretch or flip the places around the
            // centre 0.5.
            var place = seed == 1 ? new Vector3(u, v, 0) : new(0.5f + (u - 0.5f) * MathF.Cos(angle) * 1.1f,
                0.5f + (v - 0.5f) * MathF.Sin(angle + 1), 0);
            mesh.Rock(place, size, seed * 3 + (int)(size * 50), 0x8E98A6);
            mesh.Foam(place.X, place.Y, size * 0.98f, 0.06f, seed + (int)(size * 50));
            // Small rocks stop here, so the 0.27 rock alone sets the peak and gets white patches.
            // A second rock of 0.2 or more would move the gull to itself.
            if (size < 0.2f) continue;
            peak = place + new Vector3(0, 0, size * 0.94f);
            for (var i = 0; i < 5; i++)
                mesh.Ellipsoid(peak + new Vector3(0.06f * MathF.Cos(i * 1.3f), 0.06f * MathF.Sin(i * 1.3f), -0.012f),
                    new(0.050f, 0.050f, 0.014f), Paint.White, 8);
        }
        if (hasGull) mesh.Put(SockedGull, peak, heading: 20 + seed * 30, scale: 1.2f);
        return mesh;
    }

    /// <summary>
    /// Shared by the rocks that show a gull, so it must not be changed after it is built.
    /// </summary>
    private static readonly Mesh SockedGull = Gull();

    /// <summary>
    /// Merges the gull into a new mesh, so that the sock is added to that one and not to the mesh
    /// from Animals.
    /// </summary>
    private static Mesh Gull()
    {
        var (mesh, gull) = (new Mesh(), Animals.Gull());
        mesh.Merge(gull, Vector3.Zero);
        // The bands are 0.018 high and each starts where the last ends: 0.012, 0.030, 0.048. They
        // must stay around v = 0.0225, as must the foot below.
        foreach (var (z, colour) in new[] { (0.012f, 0xE8402Fu), (0.030f, 0xFFFFFFu), (0.048f, 0xE8402Fu) })
            mesh.Lathe(new(0, 0.0225f, z), [new(0.016f, 0), new(0.017f, 0.018f)], Paint.Plaster(colour), 10);
        mesh.Ellipsoid(new(0.014f, 0.0225f, 0.008f), new(0.030f, 0.018f, 0.012f), Paint.Plaster(0xE8402F), 8);
        return mesh;
    }
}
