using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// Woods and boulders where nobody builds, and what is low enough to lie and grow along shores and rock. All are part of the land's
/// picture, so the game has nothing to do with them. No tree reaches up to ground on which something may stand.
/// </summary>
public sealed class WildGrowth
{
    private const float Apart = 0.34f;

    // Kinds of sprites that are low enough for ground on which people build.
    private const int Rubbles = 3, Grass = 4, Flower = 5;

    private static readonly Lazy<IReadOnlyList<GroundSprite>> Woods = GroundSprite.Four(
        i => Scenery.Plant(m => m.Tree(0, 0, 0.62f + 0.08f * i, new[] { 0x5CA832u, 0x43993Fu, 0x6DB03Au, 0x4E9E38u }[i], i)),
        i => Stone(i, 0xB4B2B4), i => Reeds(i, 0x8FBE4E, 0x66A446), i => Rubble(i, 0x8E96A6, 0xA89E92), i => Tuft(i, 0x6EAE34, 0x8CC83E),
        i => Flowers(i, 0x6EAE34, new[] { 0xFFFFFFu, 0xFFD23Cu, 0xFF8AC0u, 0xB48CFFu }[i]));

    private static readonly Lazy<IReadOnlyList<GroundSprite>> Firs = GroundSprite.Four(
        i => Northland.SnowyFir(0.72f + 0.12f * i, i, hasTracks: false).Moved(new(-0.5f, -0.5f, 0)), i => Stone(i, 0x9DB0CC).InSnow(),
        i => Stone(i, 0xBFE0F4), i => Rubble(i, 0x8C9CB8, 0x9AA2AE).InSnow(), i => Tuft(i, 0xB8C4A8, 0xD8DCC8),
        i => Tuft(i, 0xB8C4A8, 0xD8DCC8));

    private static readonly Lazy<IReadOnlyList<GroundSprite>> Cinders = GroundSprite.Four(
        i => Stone(i, 0x6E6470), i => Stone(i + 4, 0x7A7078), i => Stone(i, 0x5A5460), i => Rubble(i, 0x5E5866, 0x74666A),
        i => Tuft(i, 0xC88A34, 0xE8B048), i => Flowers(i, 0x9A8A3A, new[] { 0xFFC23Cu, 0xFF8A3Cu, 0xF05A3Cu, 0xFFE08Au }[i]));

    private static readonly Lazy<IReadOnlyList<GroundSprite>> Palms = GroundSprite.Four(
        i => Scenery.Plant(m => m.Palm(0, 0, 0.66f + 0.10f * i, i)),
        i => i % 2 == 0 ? Stone(i, 0xF0DCB4) : Scenery.Parasol(i == 1 ? 0xF0563Au : 0x2FA8C8u).Centred().Scaled(0.8f, Vector3.Zero),
        i => Reeds(i, 0xC8D070, 0x9CB850), i => Rubble(i, 0xE0C49A, 0xD0B088), i => Tuft(i, 0x9CB850, 0xC8D070),
        i => Flowers(i, 0x6FAE48, new[] { 0xFF8AD0u, 0xFFFFFFu, 0xFFB04Cu, 0xFF6A9Eu }[i]));

    private readonly List<(Vector3 Foot, GroundSprite Sprite)> _things = [];

    /// <param name="isOpen">Whether something low has room there, beside banks and springs.</param>
    public WildGrowth(IslandMap map, Terrain terrain, DistanceField land, DistanceField? rock, Surface soil, Func<Vector2, bool> isOpen)
    {
        var sprites = soil switch { Surface.Mud => Cinders, Surface.Snow => Firs, Surface.Sand => Palms, _ => Woods };
        // On a volcano boulders take the place of trees.
        var dense = soil switch { Surface.Mud => 0.58f, Surface.Sand => 0.60f, _ => 0.38f };
        var hills = map.Mountains.Where(mountain => !mountain.IsHigh).SelectMany(mountain => mountain.Tiles).ToHashSet();
        for (var row = 0; row < map.SizeV / Apart; row++)
            for (var column = 0; column < map.SizeU / Apart; column++)
            {
                var p = new Vector2(column + 0.9f * Noise.Hash(column, row, 81), row + 0.9f * Noise.Hash(column, row, 82)) * Apart;
                var variation = (int)(Noise.Hash(column, row, 85) * 4);
                if (IsBank(land, p)) _things.Add((new(p, 0), sprites.Value[8 + variation]));
                if (FindLow(p, Noise.Hash(column, row, 87)) is { } low)
                {
                    // In the sand grows what can do without soil, and flowers of one colour stand together.
                    var kinds = map[(int)p.X, (int)p.Y] == Surface.Beach && soil == Surface.Grass ? Palms : sprites;
                    var blossom = (int)(Noise.Smooth(p * 0.35f, 76) * 5.5f + 0.6f * Noise.Hash(column, row, 86)) % 4;
                    _things.Add((new(p, 0), kinds.Value[4 * low + (low == Flower ? blossom : variation)]));
                }
                if (!map.IsMountain((int)p.X, (int)p.Y) || terrain.Lava?.HeatAt(p) > -1 || !IsInland(map, p)) continue;
                var (height, flatness) = (terrain.At(p), terrain.Normal(p).Z);

                // Trees stand together at the foot of the mountain; stones lie between them. Low hills are green to the top.
                var (chance, isHill) = (Noise.Hash(column, row, 84), soil == Surface.Grass && hills.Contains(((int)p.X, (int)p.Y)));
                var wood = Noise.Cloud(p * 0.6f, 83) + 0.35f * (flatness - 0.75f);
                var isTree = height < 1.1f && wood > dense - (isHill ? 0.16f : 0);
                var isStone = height < 0.35f && chance < (soil == Surface.Sand ? 0.06f : 0.36f * Scree(p));
                int? kind = isTree ? 0 : isHill && chance < 0.45f ? chance < 0.10f ? Flower : Grass : isStone ? 1 : null;
                if (kind is not { } chosen) continue;
                var sprite = sprites.Value[chosen * 4 + variation];
                if ((height + sprite.Height) * Terrain.Lift < WildBehind(map, p) && IsSeen(terrain, p, height))
                    _things.Add((new(p, height), sprite));
            }

        // Nobody builds on islets. The game plants palms on them; firs are slim enough to be part of the picture.
        var palms = soil == Surface.Grass ? Palms : sprites;
        foreach (var (u, v) in map.IsletTiles)
            for (var i = soil == Surface.Snow ? 0 : 2; i < 3; i++)
            {
                var p = new Vector2(u + 0.4f + 0.4f * Noise.Hash(u, v, 90 + i), v + 0.4f + 0.4f * Noise.Hash(u, v, 94 + i));
                var sprite = palms.Value[(i < 2 ? 0 : 4) + (int)(Noise.Hash(u, v, 98 + i) * 4)];
                // Waves would wash over crowns that reach beyond the land.
                if (land.At(p) > 0.3f && land.At(p - new Vector2(sprite.Height * Terrain.Lift)) > 0) _things.Add((new(p, 0), sprite));
            }

        // What is too low to reach over to the next tile also lies where people build: along the edge of rock, and around mountains.
        int? FindLow(Vector2 p, float chance)
        {
            if (land.At(p) < 0.6f || terrain.At(p) > 0.3f || !isOpen(p) || !IsSeen(terrain, p, 0)) return null;
            if (map.IsMountain((int)p.X, (int)p.Y)) return soil != Surface.Sand && chance < 0.5f * Scree(p) ? Rubbles : null;
            var inside = rock?.At(p) ?? -9;
            if (inside is > -0.45f and < 0.25f) return chance < 0.15f ? Rubbles : chance < 0.40f && inside < 0 ? Grass : null;
            if (inside > 0) return chance < 0.02f ? Rubbles : null;
            // In the open, grass and flowers stand together.
            var (drift, isGreen) = (Noise.Cloud(p * 0.42f, 88), soil == Surface.Grass);
            if (soil == Surface.Snow || drift < 0.64f) return null;
            return drift > 0.70f && chance < (isGreen ? 0.60f : 0.22f) ? Flower : chance > (isGreen ? 0.70f : 0.55f) ? Grass : null;
        }
        _things.Sort((a, b) => (a.Foot.X + a.Foot.Y).CompareTo(b.Foot.X + b.Foot.Y));
    }

    /// <param name="corner">The pixel at which the picture begins, for tiles as wide as those of sprites.</param>
    public void Draw(SKBitmap ground, Vector2 corner)
    {
        using var canvas = new SKCanvas(ground);
        foreach (var (foot, sprite) in _things) sprite.Draw(canvas, foot, corner);
    }

    // Here and there, and with the water before them: what leans over it from the other side would be drowned.
    private static bool IsBank(DistanceField land, Vector2 p) =>
        land.At(p) is > 0.06f and < 0.34f && land.At(p - new Vector2(0.5f)) > 0.45f && Noise.Cloud(p * 0.4f, 86) > 0.54f;

    // Waves would wash over crowns that reach beyond the land.
    private static bool IsInland(IslandMap map, Vector2 p) =>
        new Vector2[] { new(0.8f, -0.8f), new(-0.8f, 0.8f), new(0.5f, 0.5f), new(-1, -1) }
            .All(way => map[(int)(p.X + way.X), (int)(p.Y + way.Y)] != Surface.Water);

    // Stones came down together.
    private static float Scree(Vector2 p) => Noise.Step(0.54f, 0.70f, Noise.Cloud(p * 0.42f, 80));

    private static float WildBehind(IslandMap map, Vector2 p)
    {
        var reach = 0f;
        while (map.IsWild((int)(p.X - reach), (int)(p.Y - reach))) reach += 0.1f;
        return reach;
    }

    private static bool IsSeen(Terrain terrain, Vector2 p, float height)
    {
        for (var before = 0.1f; (terrain.Highest - height) * Terrain.Lift > before; before += 0.1f)
            if ((terrain.At(p + new Vector2(before)) - height) * Terrain.Lift > before) return false;
        return true;
    }

    private static Mesh Stone(int seed, uint colour) => Scenery.Plant(m =>
    {
        m.Rock(new(0, 0, 0), 0.10f + 0.05f * (seed % 4), seed, colour);
        m.Rock(new(0.17f, 0.06f, 0), 0.06f + 0.02f * (seed % 3), seed + 9, colour);
    }).AboveGround();

    private static Mesh Rubble(int seed, uint colour, uint other) => Scenery.Plant(m =>
    {
        for (var i = 0; i < 4 + seed; i++)
        {
            var away = 0.05f + 0.16f * Noise.Hash(i, seed, 1);
            var (sin, cos) = MathF.SinCos(i * 2.4f + seed);
            var size = 0.035f + 0.075f * MathF.Pow(Noise.Hash(i, seed, 2), 2);
            m.Rock(new(cos * away, sin * away, 0), size, i + 7 * seed, i % 3 == 0 ? other : colour);
        }
    }).AboveGround();

    private static Mesh Tuft(int seed, uint leaves, uint tips) => Scenery.Plant(m =>
    {
        for (var i = 0; i < 11; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f + seed);
            var foot = new Vector3(cos, sin, 0) * 0.05f * Noise.Hash(i, seed, 1);
            var tip = foot + new Vector3(cos * 0.08f, sin * 0.08f, 0.10f + 0.09f * Noise.Hash(i, seed, 2));
            m.Tube(t => Vector3.Lerp(foot, tip, t) - new Vector3(0, 0, 0.03f * t * t), t => 0.014f * (1.1f - t),
                Paint.Plaster(i % 3 == 0 ? tips : leaves), 4, 4);
        }
    });

    private static Mesh Flowers(int seed, uint leaves, uint petals) => Scenery.Plant(m =>
    {
        for (var i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f + seed);
            var (reach, height) = (0.15f * MathF.Sqrt(i / 9f), 0.05f + 0.07f * Noise.Hash(i, seed, 2));
            var tip = new Vector3(cos * reach, sin * reach, height);
            m.Beam(tip with { Z = 0 }, tip, 0.014f, Paint.Plaster(leaves));
            m.Ellipsoid(tip with { Z = 0.02f }, new(0.045f, 0.045f, 0.022f), Paint.Plaster(leaves), 6);
            m.Ellipsoid(tip, new(0.034f, 0.034f, 0.020f), new Material(Colour.Linear(petals)) { Glow = 0.25f }, 7);
            m.Ellipsoid(tip + new Vector3(0.006f, 0.006f, 0.016f), new(0.012f), Paint.Plaster(0xFFC02E), 5);
        }
    });

    private static Mesh Reeds(int seed, uint leaves, uint shade) => Scenery.Plant(m =>
    {
        for (var i = 0; i < 12; i++)
        {
            float Chance(int k) => Noise.Hash(i, seed, k) - 0.5f;
            var foot = new Vector3(0.24f * Chance(1), 0.24f * Chance(2), 0);
            var tip = foot + new Vector3(0.08f * Chance(3), 0.08f * Chance(4), 0.26f + 0.14f * Chance(5));
            m.Tube(t => Vector3.Lerp(foot, tip, t) + Iso.ScreenRight * 0.05f * t * t, t => 0.016f * (1.1f - t),
                Paint.Plaster(i % 2 == 0 ? leaves : shade), 5, 5);
            if (i % 4 == 0) m.Ellipsoid(tip + Iso.ScreenRight * 0.05f, new(0.022f, 0.022f, 0.055f), Paint.Plaster(0x8A5A34), 8);
        }
    });
}
