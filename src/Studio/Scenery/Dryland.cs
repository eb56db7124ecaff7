using System.Numerics;

namespace Harborside.Studio;

/// <summary>Plants of the desert.</summary>
public sealed class Dryland : ICatalogue
{
    public IEnumerable<IStudioWork> Works =>
    [
        .. GridObject.Scenery("datePalm",
            () => Woodland.Jungle(2, 0x549E3C), () => Woodland.Jungle(3, 0x6EB03C), () => Oasis(7), () => Oasis(8, hasPool: true),
            () => Woodland.LonelyPalm(5)).WithNearShadows(),
        .. GridObject.Scenery("cactus",
            () => Cacti(0.86f, 0.44f, 0.60f, 0xFF6AAE), () => Cacti(0.72f, 0.34f, 0.42f, 0xFFC83C),
            () => Cacti(0.98f, 0.62f, 0.40f, 0xFF8A5C), () => Cactus(0.80f, 0.54f, 0.34f, 0xFFFFFF).Mirrored()),
        .. GridObject.Scenery("duneGrass", () => DuneGrass(11, 0), () => DuneGrass(15, 4), () => DuneGrass(8, 7)),
    ];

    /// <summary>Builds a group of palms, around a small pool or with low plants below them.</summary>
    private static Mesh Oasis(int seed, bool hasPool = false)
    {
        var mesh = new Mesh();
        foreach (var (i, (u, v, size)) in (hasPool ? Woodland.Crowd(seed) : Woodland.Edge(seed)).Index())
            if (!hasPool || i < 3) mesh.Palm(u, v, 1.06f * size, seed + i);
        if (!hasPool)
        {
            Woodland.Undergrowth(mesh, seed);
            return mesh;
        }
        var middle = new Vector3(0.62f, 0.62f, 0.004f);
        (float Reach, float Height, uint Colour)[] rings =
            [(0.46f, 0.002f, 0xFFEDC0), (0.40f, 0.006f, 0xA6EADC), (0.34f, 0.008f, 0x4FCFDE), (0.24f, 0.010f, 0x2AAFD6)];
        foreach (var (reach, height, colour) in rings)
            mesh.Sheet((around, t) =>
            {
                var (sin, cos) = MathF.SinCos(around * MathF.Tau);
                var shore = reach * t * (0.86f + 0.28f * Noise.Smooth(new Vector2(cos + 3, sin + 3) * 1.4f, seed));
                return middle + new Vector3(cos * shore, sin * shore, height);
            }, new Material(Colour.Linear(colour)) { Glow = 0.3f }, 40, 3);
        for (var i = 0; i < 14; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 14 + 0.3f * Noise.Hash(i, seed));
            if (i is > 0 and < 4) continue;
            mesh.Bush(0.62f + 0.42f * cos, 0.62f + 0.42f * sin, 0.05f + 0.04f * Noise.Hash(i, seed, 1),
                i % 2 == 0 ? 0x5CA832u : 0x7DB538u, i, flowers: i % 5 == 0);
        }
        return mesh;
    }

    private static Mesh Cacti(float height, float left, float right, uint blossom)
    {
        var mesh = Cactus(height, left, right, blossom);
        mesh.Merge(Cactus(height, right, left, blossom).Scaled(0.66f, Vector3.Zero), new(0.56f, -0.06f, 0));
        mesh.Merge(Cactus(height, left, left, 0xFFC83C).Scaled(0.52f, Vector3.Zero), new(-0.02f, 0.56f, 0));
        for (var i = 0; i < 7; i++)
            Stalk(mesh, new(0.78f + 0.05f * MathF.Cos(i * 2.4f), 0.80f + 0.05f * MathF.Sin(i * 2.4f), 0),
                0.16f + 0.08f * Noise.Hash(i, 5), 0.7f, i);
        return mesh;
    }

    /// <summary>Builds a cactus with two raised arms.</summary>
    private static Mesh Cactus(float height, float left, float right, uint blossom)
    {
        var mesh = new Mesh();
        var foot = new Vector3(0.44f, 0.46f, -0.02f);
        Ribbed(mesh, t => foot + new Vector3(0, 0, t * height), 0.125f, 11);
        foreach (var (side, at) in new[] { (-1, left), (1, right) })
        {
            var (root, out1) = (foot + new Vector3(0, 0, height * at), new Vector3(side * 0.21f, side * -0.21f, 0));
            Ribbed(mesh, Shaping.Bow(root, root + out1 * 1.25f, root + out1 * 1.05f, root + out1 + new Vector3(0, 0, 0.34f)), 0.070f, 8);
        }
        Flower(mesh, foot + new Vector3(0, 0, height), 0.085f, blossom);
        var small = new Vector3(0.76f, 0.74f, 0.07f);
        mesh.Ellipsoid(small, new(0.095f, 0.095f, 0.10f), Green(12 / MathF.Tau), 20);
        foreach (var side in new[] { -1, 1 })
            Ribbed(mesh, Shaping.Bow(small, small + new Vector3(side * 0.13f, side * -0.13f, 0),
                small + new Vector3(side * 0.12f, side * -0.12f, 0.02f), small + new Vector3(side * 0.11f, side * -0.11f, 0.12f)), 0.030f,
                5);
        Flower(mesh, small + new Vector3(0, 0, 0.10f), 0.036f, blossom);
        foreach (var (u, v, size) in new[] { (0.30f, 0.78f, 0.045f), (0.22f, 0.70f, 0.03f), (0.74f, 0.36f, 0.04f) }) mesh.Rock(new(u, v,
            0), size, 3, 0xE8D0A4);
        return mesh.AboveGround();
    }

    /// <summary>Adds a round stem with ribs and a blunt end.</summary>
    private static void Ribbed(Mesh mesh, Func<float, Vector3> path, float radius, int ribs) => mesh.Sheet((around, t) =>
    {
        var along = Vector3.Normalize(path(t + 0.01f) - path(t - 0.01f));
        var side = Vector3.Normalize(Vector3.Cross(along, new(0.7071f, 0.7071f, 0)));
        var (sin, cos) = MathF.SinCos(around * MathF.Tau);
        var end = MathF.Max(0, (t - 0.84f) / 0.16f);
        var reach = radius * (0.90f + 0.14f * MathF.Abs(MathF.Cos(around * ribs * MathF.PI))) * MathF.Sqrt(1 - end * end * 0.999f);
        return path(t) + (side * cos + Vector3.Cross(along, side) * sin) * reach;
    }, Green(ribs), ribs * 6, 26);

    private static Material Green(float ribs) => Paint.Plaster(0x4FB04E) with
    {
        Pattern = (uv, c) =>
        {
            var crest = MathF.Abs(MathF.Cos(uv.X * ribs * MathF.PI));
            return crest > 0.93f && uv.Y * 17 % 1 < 0.30f ? Colour.Linear(0xFFF8D0) : c * (0.68f + 0.46f * crest);
        },
    };

    private static void Flower(Mesh mesh, Vector3 place, float size, uint colour)
    {
        for (var i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 7);
            mesh.Ellipsoid(place + new Vector3(cos * size * 0.62f, sin * size * 0.62f, size * 0.28f),
                new(size * 0.44f, size * 0.44f, size * 0.34f), Paint.Lamp(colour) with { Glow = 0.3f }, 8);
        }
        mesh.Ellipsoid(place + new Vector3(0, 0, size * 0.45f), new(size * 0.36f), Paint.Lacquer(0xFFD23C), 8);
    }

    /// <summary>Builds clumps of grass. Seeds above 6 add a lizard.</summary>
    private static Mesh DuneGrass(int stalks, int seed)
    {
        var mesh = new Mesh();
        Stalk(mesh, new(0.84f, 0.60f, 0), 0.30f, 0.4f, seed);
        foreach (var (clump, (u, v, size)) in Woodland.Trio(seed).Index())
            for (var i = 0; i < stalks * 2 * size; i++)
            {
                var (sin, cos) = MathF.SinCos(i * 2.4f + seed);
                var reach = 0.12f * size * MathF.Sqrt(i / (stalks * 2 * size));
                Stalk(mesh, new(u + cos * reach, v + sin * reach, 0), (0.30f + 0.20f * Noise.Hash(i, seed, clump)) * size,
                    0.35f + 0.65f * Noise.Hash(i, seed, clump + 4), i);
            }
        if (seed > 6) mesh.Put(Lizard(), new(0.88f, 0.74f, 0.01f), heading: 152);
        mesh.Rock(new(0.62f, 0.66f, 0), 0.075f, seed + 2, 0xF6EEDC);
        mesh.Rock(new(0.72f, 0.62f, 0), 0.05f, seed + 3, 0xE8D0A4);
        return mesh.AboveGround();
    }

    /// <summary>Adds a stalk that the wind bends to the right.</summary>
    private static void Stalk(Mesh mesh, Vector3 foot, float length, float bend, int seed)
    {
        var wind = new Vector3(0.7071f, -0.7071f, 0) * length * bend;
        var way = Shaping.Bow(foot, foot + new Vector3(0, 0, length * 0.5f), foot + wind * 0.4f + new Vector3(0, 0, length),
            foot + wind * 1.25f + new Vector3(0, 0, length * (1.05f - 0.45f * bend)));
        mesh.Tube(way, t => 0.017f * (1.1f - t), Paint.Plaster(seed % 3 == 0 ? 0xB4DC70u : seed % 3 == 1 ? 0xD8EC98u
            : 0x9CCC64u) with
        { Glow = 0.35f }, 8, 5);
    }

    private static Mesh Lizard() => Clay.Model(0.13f, figure =>
    {
        var skin = new FigureMaterial(0x2FA89A) { Gloss = 0.4f, Pattern = (p, c) => MathF.Sin(p.Z * 13) > 0.4f ? c * 1.6f : c };
        figure.Add(Shape.Melt(0.12f, Shape.Limb(new(0, 0.13f, -0.35f), new(0, 0.15f, 0.35f), 0.14f, 0.16f),
            Shape.Ball(new(0, 0.17f, 0.66f), new Vector3(0.17f, 0.13f, 0.22f)),
            Shape.Lock(new(0, 0.12f, -0.4f), new(0.12f, 0.08f, -0.95f), new(-0.25f, 0.06f, -1.25f), 0.12f, 0.03f)), skin);
        foreach (var side in new[] { -1, 1 })
            foreach (var z in new[] { -0.3f, 0.32f }) figure.Add(Shape.Limb(new(side * 0.1f, 0.12f, z),
                new(side * 0.36f, 0.04f, z + 0.10f), 0.055f, 0.05f), skin);
    });
}
