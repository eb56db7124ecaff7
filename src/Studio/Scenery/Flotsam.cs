using System.Numerics;

namespace Harborside.Studio;

/// <summary>What the sea brought and hasn't taken back yet.</summary>
public sealed class Flotsam : ICatalogue
{
    public IEnumerable<IStudioWork> Works =>
    [
        .. GridObject.Scenery("driftCrate", () => Strand(0), () => Strand(5), () => Crate(2), () => Wreck(6)),
        .. GridObject.Scenery("gullRock", () => SeaRock(1), () => SeaRock(2), () => SeaRock(3, hasGull: true)),
        .. GridObject.Scenery("seaweed", () => WaterLilies(1), () => Reeds(1), () => Skiff(0xE8503A), () => Reeds(2),
            () => WaterLilies(2, hasBottle: true)),
        .. GridObject.Scenery("iceFloe", () => Floes(1), () => Floes(2), () => Floes(3), () => Floes(4), () => Floes(5)),
    ];

    /// <summary>Pale stones, worn by the sea, with what found a hold between them.</summary>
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

    /// <summary>The ribs of a boat that came for somebody and stayed for good, and what it carried.</summary>
    private static Mesh Wreck(int seed)
    {
        const int ribs = 7;
        var (mesh, hull) = (new Mesh(), new Mesh());
        var (wood, pale) = (Paint.Plaster(0xA87C50), Paint.Planks(0xC49A68));
        hull.Tube(t => new(-0.52f + 1.04f * t, 0, 0.10f * MathF.Pow(MathF.Abs(2 * t - 1), 3)), 0.030f, wood, 16);
        for (var i = 0; i < ribs; i++)
        {
            var x = -0.42f + 0.84f * i / (ribs - 1);
            var width = 0.27f * MathF.Sqrt(1 - MathF.Pow(x / 0.56f, 2));
            foreach (var side in new[] { -1, 1 })
            {
                var height = 0.30f * (side < 0 ? 1 : 0.5f + 0.5f * Noise.Hash(i, seed));
                hull.Tube(t => new(x, side * width * MathF.Sin(t * 1.5f), height * t * t), 0.020f, wood, 8);
            }
        }
        for (var plank = 0; plank < 3; plank++)
        {
            var (low, from, to) = (0.45f + 0.18f * plank, -0.44f + 0.10f * plank, 0.46f - 0.22f * Noise.Hash(plank, seed, 1));
            hull.Sheet((x, t) =>
            {
                var (along, up) = (float.Lerp(from, to, x), low + 0.15f * t);
                return new(along, -0.29f * MathF.Sqrt(1 - MathF.Pow(along / 0.56f, 2)) * MathF.Sin(up * 1.5f), 0.30f * up * up);
            }, pale, 10, 2);
        }
        mesh.Put(hull, new(0.50f, 0.46f, -0.04f), heading: seed * 25 + 10, lean: 12);
        mesh.Merge(Crate(seed).Scaled(0.55f, Vector3.Zero), new(0.50f, 0.48f, 0));
        mesh.Ellipsoid(new(0.36f, 0.52f, -0.04f), new(0.30f, 0.18f, 0.10f), Paint.Plaster(0xF6DDA0), 16);
        return mesh.AboveGround();
    }

    /// <summary>Half buried, its stamp still valid.</summary>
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
        crate.Box(new(-0.10f, half, 0.16f), new(0.09f, 0, 0), new(0, 0.012f, 0), new(0, 0, 0.08f), Paint.Dark);   // a board is missing
        crate.Box(new(-0.06f, -0.08f, high), new(0.14f, 0, 0), new(0, 0.16f, 0), new(0, 0, 0.012f), Paint.White);
        crate.Box(new(-0.042f, -0.062f, high + 0.010f), new(0.104f, 0, 0), new(0, 0.124f, 0), new(0, 0, 0.006f), Paint.Lacquer(0xE2504A));
        for (var i = 0; i < 2; i++)
        {
            var x = -0.12f + i * 0.20f;
            crate.Sheet((across, t) => new(x + across * 0.045f + 0.03f * MathF.Sin(t * 7 + i), -0.12f + t * 0.34f,
                high + 0.035f - 0.22f * MathF.Max(0, t - 0.86f) * 5),
                Paint.Lacquer(i == 0 ? 0x4C8A3Au : 0x6FA83Eu), 2, 14);
        }
        var sand = Paint.Plaster(0xF6DDA0);
        mesh.Put(crate, new(0.48f, 0.42f, -0.09f), heading: seed * 37 - 20, lean: 13);
        mesh.Ellipsoid(new(0.42f, 0.56f, -0.03f), new(0.34f, 0.20f, 0.11f), sand, 16);
        mesh.Ellipsoid(new(0.64f, 0.44f, -0.03f), new(0.17f, 0.27f, 0.10f), sand, 16);
        var wood = Paint.Plaster(0xB8AEA2);
        var (from, to) = (new Vector3(0.20f + 0.06f * seed, 0.86f, 0.03f), new Vector3(0.82f, 0.70f + 0.05f * seed, 0.05f));
        mesh.Tube(t => Vector3.Lerp(from, to, t) + new Vector3(0, 0.03f * MathF.Sin(t * 6), 0.03f * MathF.Sin(t * 3.1f)), t =>
            0.036f - 0.02f * t, wood, 14);
        mesh.Beam(Vector3.Lerp(from, to, 0.6f) + new Vector3(0, 0, 0.02f),
            Vector3.Lerp(from, to, 0.75f) + new Vector3(0.03f, -0.08f, 0.12f), 0.024f, wood);
        foreach (var (u, v) in new[] { (0.84f, 0.46f), (0.16f, 0.72f) }) Shell(mesh, new(u, v, 0));
        return mesh.AboveGround();
    }

    private static void Shell(Mesh mesh, Vector3 place)
    {
        for (var i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.PI / 5);
            mesh.Tube(t => place + new Vector3(cos * 0.06f * t, sin * 0.06f * t, 0.016f + 0.02f * MathF.Sin(t * 2.6f)), t =>
                0.008f + 0.013f * t, Paint.Lacquer(0xFFF4EC), 4, 6);
        }
    }

    /// <summary>Now and then a gull stands on it. The other leg wears a sock.</summary>
    private static Mesh SeaRock(int seed, bool hasGull = false)
    {
        var mesh = new Mesh();
        var peak = Vector3.Zero;
        foreach (var (u, v, size) in new[] { (0.46f, 0.40f, 0.27f), (0.72f, 0.56f, 0.17f), (0.36f, 0.72f, 0.14f) })
        {
            var angle = seed * 2.1f;
            var place = seed == 1 ? new Vector3(u, v, 0) : new(0.5f + (u - 0.5f) * MathF.Cos(angle) * 1.1f,
                0.5f + (v - 0.5f) * MathF.Sin(angle + 1), 0);
            mesh.Rock(place, size, seed * 3 + (int)(size * 50), 0x8E98A6);
            mesh.Foam(place.X, place.Y, size * 0.98f, 0.06f, seed + (int)(size * 50));
            if (size < 0.2f) continue;
            peak = place + new Vector3(0, 0, size * 0.94f);
            for (var i = 0; i < 5; i++)
                mesh.Ellipsoid(peak + new Vector3(0.06f * MathF.Cos(i * 1.3f), 0.06f * MathF.Sin(i * 1.3f), -0.012f),
                    new(0.050f, 0.050f, 0.014f), Paint.White, 8);
        }
        if (hasGull) mesh.Put(SockedGull, peak, heading: 20 + seed * 30, scale: 1.2f);
        return mesh;
    }

    private static readonly Mesh SockedGull = Gull();

    private static Mesh Gull()
    {
        var (mesh, gull) = (new Mesh(), Animals.Gull());
        mesh.Merge(gull, Vector3.Zero);
        foreach (var (z, colour) in new[] { (0.012f, 0xE8402Fu), (0.030f, 0xFFFFFFu), (0.048f, 0xE8402Fu) })
            mesh.Lathe(new(0, 0.0225f, z), [new(0.016f, 0), new(0.017f, 0.018f)], Paint.Plaster(colour), 10);
        mesh.Ellipsoid(new(0.014f, 0.0225f, 0.008f), new(0.030f, 0.018f, 0.012f), Paint.Plaster(0xE8402F), 8);
        return mesh;
    }

    /// <summary>What drifts in cold water in place of plants.</summary>
    private static Mesh Floes(int seed)
    {
        var mesh = new Mesh();
        foreach (var (i, (u, v, size)) in Woodland.Trio(seed).Index()) mesh.Floe(u, v, 0.30f * size, 0.05f + 0.03f * size, seed + i);
        return mesh;
    }

    /// <summary>Leaves that only just stay above water, and perhaps a letter that took its time.</summary>
    private static Mesh WaterLilies(int seed, bool hasBottle = false)
    {
        var mesh = new Mesh();
        for (var i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f + seed);
            var away = 0.36f * MathF.Sqrt((i + 0.3f) / 9);
            Pad(mesh, new(0.5f + cos * away, 0.5f + sin * away, 0.010f + 0.002f * i), 0.075f + 0.055f * Noise.Hash(i, seed), i + seed);
        }
        foreach (var (u, v, size) in new[] { (0.42f, 0.46f, 1f), (0.68f, 0.62f, 0.75f) }) Lily(mesh, new(u, v, 0.03f), size);
        if (hasBottle) Bottle(mesh, new(0.58f, 0.56f, 0.02f), seed);
        return mesh;
    }

    private static void Pad(Mesh mesh, Vector3 middle, float radius, int seed)
    {
        var turn = seed * 1.7f;
        Vector3 At(float way, float far)
        {
            var (sin, cos) = MathF.SinCos(turn + 0.25f + way * (MathF.Tau - 0.5f));
            return middle + new Vector3(cos * radius * far, sin * radius * far, 0.012f * far * far);
        }
        mesh.Sheet((way, far) => At(way, far * 0.86f), Paint.Plaster(seed % 3 == 0 ? 0x8CCB4Eu : 0x6DB843u), 22, 3);
        mesh.Sheet((way, far) => At(way, 0.86f + far * 0.14f), Paint.Plaster(0x4E9A3Cu), 22, 2);
    }

    private static void Lily(Mesh mesh, Vector3 middle, float size)
    {
        for (var i = 0; i < 13; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var (away, up) = i < 8 ? (0.050f, 0.010f) : (0.026f, 0.032f);
            mesh.Ellipsoid(middle + new Vector3(cos * away, sin * away, up) * size, new Vector3(0.030f, 0.030f, 0.022f) * size,
                Paint.Plaster(i < 8 ? 0xFF8FC0u : 0xFFD3E6u), 7);
        }
        mesh.Ellipsoid(middle + new Vector3(0, 0, 0.052f) * size, new(0.018f * size), Paint.Plaster(0xFFC83C), 6);
    }

    /// <summary>A clump that stands in the shallows, with leaves of lilies at its foot.</summary>
    private static Mesh Reeds(int seed)
    {
        var mesh = new Mesh();
        for (var i = 0; i < 34; i++)
        {
            float Chance(int k) => Noise.Hash(i, seed, k) - 0.5f;
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var foot = new Vector3(0.48f, 0.46f, 0) + new Vector3(cos, sin, 0) * (0.24f * MathF.Sqrt(i / 34f));
            var tip = foot + new Vector3(0.16f * cos + 0.1f * Chance(3), 0.16f * sin + 0.1f * Chance(4), 0.46f + 0.26f * Chance(5));
            var hasCob = i % 5 == 0;
            mesh.Tube(t => Vector3.Lerp(foot, tip, t) - new Vector3(0, 0, hasCob ? 0 : 0.10f * t * t * t), t => hasCob ? 0.010f : 0.025f * (1.08f - t),
                Paint.Plaster((i % 3) switch { 0 => 0x9CCB4Au, 1 => 0x62A83Au, _ => 0x7DBB40u }), 8, 5);
            if (hasCob) mesh.Turn(tip - new Vector3(0, 0, 0.03f), Vector3.UnitZ, [new(0, 0), new(0.026f, 0.02f), new(0.026f, 0.10f), new(0, 0.12f)],
                Paint.Plaster(0x8A5430), 10);
        }
        for (var i = 0; i < 4; i++)
            Pad(mesh, new(0.74f + 0.10f * MathF.Cos(i * 2.4f), 0.76f + 0.14f * MathF.Sin(i * 2.4f), 0.01f + 0.002f * i), 0.06f + 0.015f * i, i + seed);
        Lily(mesh, new(0.78f, 0.74f, 0.03f), 0.8f);
        return mesh;
    }

    /// <summary>Its owner only went to fetch the other oar.</summary>
    private static Mesh Skiff(uint colour)
    {
        var (mesh, boat, hull) = (new Mesh(), new Mesh(), new Hull(0.86f, 0.38f, 0.15f) { Sheer = 0.08f });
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
        mesh.Rope(new(0.88f, 0.16f, 0.22f), new(0.86f, 0.40f, 0.20f), 0.05f);
        return mesh;
    }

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
