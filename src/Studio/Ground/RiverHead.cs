/*
 * Finds where a river leaves a mountain, narrows its upper course and draws a small waterfall
 * there. Find derives the source and a direction from the map's water tiles, or returns null if no
 * water borders a mountain on the side it checks. Narrow then changes the given field in place,
 * while Draw puts one shared sprite on the source.
 */
using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Where a river rises: water falls over a ledge at the foot of a mountain, and the first steps of its bed are narrow.</summary>
public sealed class RiverHead
{
    private const float Reach = 4;

    private static readonly Lazy<GroundSprite> Fall = new(() => GroundSprite.Four(_ => Ledge()).Value[0]);

    /// <summary>
    /// Both are in tiles; _way has length 1, so that the products in Narrow are distances too.
    /// </summary>
    private readonly Vector2 _source, _way;

    private RiverHead(Vector2 source, Vector2 way) => (_source, _way) = (source, way);

    public static RiverHead? Find(IslandMap map)
    {
        // Leaves out the outermost tiles, so V - 1 below stays on the map.
        var water = (from v in Enumerable.Range(1, map.SizeV - 2)
                     from u in Enumerable.Range(1, map.SizeU - 2)
                     where map[u, v] == Surface.Water
                     select (U: u, V: v, Middle: new Vector2(u + 0.5f, v + 0.5f))).ToList();
        var first = water.Where(tile => map.IsMountain(tile.U, tile.V - 1)).Select(tile => tile.Middle).ToList();
        if (first.Count == 0) return null;
        // Water tiles (4, 7) and (5, 7) below a mountain give the source (5, 7.5).
        var source = new Vector2(first.Average(place => place.X), first.Average(place => place.Y));
        var bed = water.Select(tile => tile.Middle - source).Where(way => way.Length() < Reach).ToList();
        return new(source, Vector2.Normalize(new(bed.Average(way => way.X), bed.Average(way => way.Y))));
    }

    /// <summary>Lets the banks come together.</summary>
    public void Narrow(DistanceField land)
    {
        for (var i = 0; i < land.Values.Length; i++)
        {
            var p = land.PlaceOf(i) - _source;
            if (p.Length() > Reach) continue;
            var along = Vector2.Dot(p, _way);
            var across = MathF.Abs(p.X * _way.Y - p.Y * _way.X + 0.22f * MathF.Sin(1.9f * along));
            // Behind the source the bed ends in a semicircle of radius 0.30. Ahead, half its width
            // grows from 0.30 to 0.43 after one tile and 0.82 after two. Both formulas agree where
            // along is 0, so the bank has no step.
            var bank = along < 0 ? p.Length() - 0.30f : across - 0.30f - 0.13f * along * along;
            // The maximum only ever adds land, so water that is already narrower stays so.
            land.Values[i] = MathF.Max(land.Values[i], bank);
        }
    }

    public void Draw(SKCanvas canvas, Vector2 corner) => Fall.Value.Draw(canvas, new(_source, 0), corner);

    private static Mesh Ledge() => Scenery.Plant(m =>
    {
        // Left, right and behind, so that the water comes out between them.
        foreach (var (i, (u, v, size)) in new[]
                 {
                     (-0.34f, -0.34f, 0.62f), (0.16f, -0.62f, 0.50f), (-0.66f, 0.12f, 0.46f),
                     (0.56f, -0.34f, 0.30f), (-0.40f, 0.58f, 0.28f), (0.74f, 0.06f, 0.20f), (0.02f, 0.80f, 0.18f),
                 }.Index())
            m.Rock(new(u, v, -0.02f), size, i + 3, i % 3 == 1 ? 0xC4B8A4u : 0xA9A6ACu);
        for (var i = 0; i < 7; i++)
        {
            // It spreads as it falls.
            Vector3 At(float t) => Iso.ScreenRight * ((0.034f + 0.022f * t) * (i - 3) + 0.012f * MathF.Sin(5 * t + 2 * i))
                + new Vector3(-0.16f + 0.34f * t, -0.16f + 0.34f * t, 0.54f - 0.56f * t * t);
            // Multiplying by 3 modulo 7 mixes the shades, so that no two neighbouring strands look
            // the same.
            m.Tube(At, 0.038f, Paint.Plaster((i * 3 % 7) switch { < 3 => 0xF4FEFFu, < 5 => 0xC9F2F9u, _ => 0xA2E6F2u }) with { Glow = 0.25f }, 10);
        }
        // Foam hides the foot of the strands and reaches beyond them on both sides.
        for (var i = 0; i < 9; i++)
        {
            var size = 0.05f + 0.07f * Noise.Hash(i, 4);
            var away = 0.17f + 0.10f * Noise.Hash(i, 5);
            m.Ellipsoid(Iso.ScreenRight * (0.058f * (i - 4)) + new Vector3(away, away, 0), new(size, size, 0.5f * size), Paint.White, 10);
        }
    }).AboveGround();
}
