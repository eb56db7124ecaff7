using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// Woods and boulders on slopes where nobody builds, and what is low enough to grow along the shores. All are part of the land's picture, so
/// the game has nothing to do with them. No tree reaches up to ground on which something may stand.
/// </summary>
public sealed class WildGrowth
{
    private const float Apart = 0.34f;

    private static readonly Lazy<IReadOnlyList<Sprite>> Woods = Sprites(
        i => Scenery.Plant(m => m.Tree(0, 0, 0.62f + 0.08f * i, new[] { 0x5CA832u, 0x43993Fu, 0x6DB03Au, 0x4E9E38u }[i], i)),
        i => Stone(i, 0xC4B8A2), i => Reeds(i, 0x8FBE4E, 0x66A446));

    private static readonly Lazy<IReadOnlyList<Sprite>> Firs = Sprites(
        i => Scenery.Plant(m => m.Pine(0, 0, 0.66f + 0.10f * i, seed: i)).InSnow(), i => Stone(i, 0x9DB0CC).InSnow(),
        i => Stone(i, 0xBFE0F4));

    private static readonly Lazy<IReadOnlyList<Sprite>> Cinders = Sprites(
        i => Stone(i, 0x6E6470), i => Stone(i + 4, 0x8A7E84), i => Stone(i, 0x5A5460));

    private static readonly Lazy<IReadOnlyList<Sprite>> Palms = Sprites(
        i => Scenery.Plant(m => m.Palm(0, 0, 0.66f + 0.10f * i, i)),
        i => i % 2 == 0 ? Stone(i, 0xF0DCB4) : Scenery.Parasol(i == 1 ? 0xF0563Au : 0x2FA8C8u).Centred().Scaled(0.8f, Vector3.Zero),
        i => Reeds(i, 0xC8D070, 0x9CB850));

    private readonly List<(Vector3 Foot, Sprite Sprite)> _things = [];

    public WildGrowth(IslandMap map, Terrain terrain, DistanceField land, Surface soil)
    {
        var sprites = soil switch { Surface.Mud => Cinders, Surface.Snow => Firs, Surface.Sand => Palms, _ => Woods };
        for (var row = 0; row < map.SizeV / Apart; row++)
            for (var column = 0; column < map.SizeU / Apart; column++)
            {
                var p = new Vector2(column + 0.9f * Noise.Hash(column, row, 81), row + 0.9f * Noise.Hash(column, row, 82)) * Apart;
                if (IsBank(land, p)) _things.Add((new(p, 0), sprites.Value[8 + (int)(Noise.Hash(column, row, 85) * 4)]));
                if (!map.IsWild((int)p.X, (int)p.Y) || terrain.Lava.At(p) > 0 || !IsInland(map, p)) continue;
                var (height, flatness) = (terrain.At(p), terrain.Normal(p).Z);

                // Trees stand together on gentle ground at the foot of the mountain, and leave its peaks bare; stones lie between them.
                var wood = Noise.Cloud(p * 0.6f, 83) + 0.35f * (flatness - 0.75f) - 0.9f * height / terrain.Highest;
                var kind = wood > 0.42f && flatness > 0.55f ? 0 : height < 0.35f && Noise.Hash(column, row, 84) < 0.20f ? 1 : -1;
                if (kind < 0) continue;
                var sprite = sprites.Value[kind * 4 + (int)(Noise.Hash(column, row, 85) * 4)];
                if ((height + sprite.Height) * Terrain.Lift < WildBehind(map, p) && IsSeen(terrain, p, height))
                    _things.Add((new(p, height), sprite));
            }
        _things.Sort((a, b) => (a.Foot.X + a.Foot.Y).CompareTo(b.Foot.X + b.Foot.Y));
    }

    /// <param name="corner">The pixel at which the picture begins, for tiles as wide as those of sprites.</param>
    public void Draw(SKBitmap ground, Vector2 corner)
    {
        using var canvas = new SKCanvas(ground);
        foreach (var (foot, sprite) in _things)
        {
            var place = Iso.Project(foot, Layer.Tile) - corner;
            Put(sprite.Shadow, GroundShadow.Scale);
            Put(sprite.Picture, 1);

            void Put(Layer layer, float scale)
            {
                var (left, top) = (place.X - layer.Origin.X * scale, place.Y - layer.Origin.Y * scale);
                var area = new SKRect(left, top, left + layer.Bitmap.Width * scale, top + layer.Bitmap.Height * scale);
                if (area.IntersectsWith(new(0, 0, ground.Width, ground.Height)))
                    canvas.DrawBitmap(layer.Bitmap, area, new SKSamplingOptions(SKFilterMode.Linear));
            }
        }
    }

    // Here and there, and with the water before them: what leans over it from the other side would be drowned.
    private static bool IsBank(DistanceField land, Vector2 p) =>
        land.At(p) is > 0.06f and < 0.34f && land.At(p - new Vector2(0.5f)) > 0.45f && Noise.Cloud(p * 0.4f, 86) > 0.56f;

    // Waves would wash over crowns that reach beyond the land.
    private static bool IsInland(IslandMap map, Vector2 p) =>
        new Vector2[] { new(0.8f, -0.8f), new(-0.8f, 0.8f), new(0.5f, 0.5f), new(-1, -1) }
            .All(way => map[(int)(p.X + way.X), (int)(p.Y + way.Y)] != Surface.Water);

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

    private static Lazy<IReadOnlyList<Sprite>> Sprites(Func<int, Mesh> tall, Func<int, Mesh> low, Func<int, Mesh> atShore) => new(() =>
        [.. new[] { tall, low, atShore }.SelectMany(Enumerable.Range(0, 4).Select).Select(mesh => new Sprite(
            SpriteRenderer.Render(mesh), GroundShadow.Render(mesh), mesh.Corners.Max(corner => corner.Z)))]);

    private sealed record Sprite(Layer Picture, Layer Shadow, float Height);
}
