/*
 * Finds where a river leaves a mountain, shapes its banks there and paints a waterfall over the
 * spot. Find derives a source point and a flow direction from the map, or gives null where no
 * water tile qualifies. Both values stay fixed afterwards: Narrow uses them to rewrite the land
 * field in place, while Draw needs only the source. The waterfall is a mesh built by Ledge and
 * coloured by Streaks; its sprite is shared by all instances.
 */
using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// The source of a river: water falls over a ledge at the foot of a mountain, and the river is narrow for the first tiles.
/// </summary>
public sealed class RiverHead
{
    /// <summary>
    /// In tiles. It limits both the water that determines the direction and the stretch that is
    /// narrowed.
    /// </summary>
    private const float Reach = 4;

    // Share of the falling water's length that is still on the ledge.
    private const float Lip = 0.30f;

    private static readonly Vector3 White = Colour.Linear(0xF4FDFF), Shallow = Colour.Linear(0x9CE4F2), Deep = Colour.Linear(0x38AEDB);

    /// <summary>
    /// Middle and Wide are shares of the sheet's width, From and To shares of its length. Later
    /// entries cover earlier ones, so the white streaks lie over the deep blue ones.
    /// </summary>
    private static readonly (float Middle, float Wide, float From, float To, Vector3 Tone)[] Torn =
    [
        (0.30f, 0.07f, 0.30f, 0.80f, Deep), (0.68f, 0.06f, 0.32f, 0.95f, Deep), (0.08f, 0.06f, 0.20f, 1.00f, White),
        (0.21f, 0.04f, 0.42f, 0.90f, White), (0.44f, 0.07f, 0.24f, 0.80f, White), (0.56f, 0.035f, 0.50f, 1.00f, White),
        (0.80f, 0.055f, 0.27f, 0.88f, White), (0.94f, 0.05f, 0.22f, 1.00f, White),
    ];

    /// <summary>
    /// Ledge ignores the number it is offered, so one of the four sprites is enough.
    /// </summary>
    private static readonly Lazy<GroundSprite> Fall = new(() => GroundSprite.Four(_ => Ledge()).Value[0]);

    /// <summary>
    /// The source is in tile coordinates. The direction has length 1, which the distances in Narrow
    /// rely on.
    /// </summary>
    private readonly Vector2 _source, _way;

    private RiverHead(Vector2 source, Vector2 way) => (_source, _way) = (source, way);

    public static RiverHead? Find(IslandMap map)
    {
        if (map.Mountains.Count == 0) return null;
        var water = (from v in Enumerable.Range(1, map.SizeV - 2)
                     from u in Enumerable.Range(1, map.SizeU - 2)
                     where map[u, v] == Surface.Water
                     select (U: u, V: v, Middle: new Vector2(u + 0.5f, v + 0.5f))).ToList();
        // Only a mountain on the side of lower V counts. The range above leaves out the map's
        // border, so V - 1 stays on the map.
        var first = water.Where(tile => map.IsMountain(tile.U, tile.V - 1)).Select(tile => tile.Middle).ToList();
        if (first.Count == 0) return null;
        // A wide river has several first tiles; the source is their middle. Tiles (5, 3) and (6,
        // 3) give (6, 3.5).
        var source = new Vector2(first.Average(place => place.X), first.Average(place => place.Y));
        var bed = water.Select(tile => tile.Middle - source).Where(way => way.Length() < Reach).ToList();
        return new(source, Vector2.Normalize(new(bed.Average(way => way.X), bed.Average(way => way.Y))));
    }

    /// <summary>Narrows the river near its source.</summary>
    public void Narrow(DistanceField land)
    {
        for (var i = 0; i < land.Values.Length; i++)
        {
            var p = land.PlaceOf(i) - _source;
            if (p.Length() > Reach) continue;
            var along = Vector2.Dot(p, _way);
            // The sine makes the river meander. It is 0 at the source, so the bed starts exactly
            // there.
            var across = MathF.Abs(p.X * _way.Y - p.Y * _way.X + 0.22f * MathF.Sin(1.9f * along));
            // Negative in the water, positive on land. Half the width grows from 0.30 at the
            // source to 0.82 after 2 tiles and 2.38 after 4. Behind the source the bed ends in a
            // half circle, which meets the banks without a step because both formulas agree where
            // along is 0.
            var bank = along < 0 ? p.Length() - 0.30f : across - 0.30f - 0.13f * along * along;
            // The waterfall ends in a pool.
            bank = MathF.Min(bank, Vector2.Distance(p, new(0.28f)) - 0.62f);
            // Near the source, the minimum cuts bed and pool even into land. Elsewhere the maximum
            // can only add land, so the river never gets wider than the map made it.
            land.Values[i] = bank < 0 && p.Length() < 1.2f ? MathF.Min(land.Values[i], bank) : MathF.Max(land.Values[i], bank);
        }
    }

    public void Draw(SKCanvas canvas, Vector2 corner)
    {
        Fall.Value.Draw(canvas, new(_source, 0), corner);
        // Rings of foam and some mist where the water falls into the pool.
        var foot = Iso.Project(new(_source + new Vector2(0.16f), 0), Layer.Tile) - corner;
        // Offsets and sizes are in pixels. A stroke of 0 selects a filled oval: two rings come
        // first, then foam and mist over them.
        foreach (var (down, width, height, soft, alpha, stroke) in new[]
                 {
                     (14f, 50f, 15f, 2f, 0.55f, 4f), (7f, 42f, 12f, 1.5f, 0.75f, 5f), (-2f, 46f, 11f, 4f, 0.95f, 0f), (-14f, 56f, 22f, 13f, 0.50f, 0f),
                 })
        {
            using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, soft);
            using var paint = new SKPaint
            {
                Color = SKColors.White.WithAlpha((byte)(255 * alpha)),
                MaskFilter = blur,
                IsAntialias = true,
                Style = stroke > 0 ? SKPaintStyle.Stroke : SKPaintStyle.Fill,
                StrokeWidth = stroke,
            };
            canvas.DrawOval(foot.X, foot.Y + down, width, height, paint);
        }
    }

    private static Mesh Ledge() => Scenery.Plant(m =>
    {
        // Stones on the left, on the right and behind the water.
        foreach (var (i, (u, v, size, height)) in new[]
                 {
                     (-1.30f, -1.30f, 1.10f, 1.38f), (-0.42f, -1.22f, 0.74f, 1.30f), (-1.30f, -0.20f, 0.72f, 1.10f), (0.26f, -0.80f, 0.42f, 0.62f),
                     (-0.86f, 0.44f, 0.40f, 0.50f),
                 }.Index())
            Monolith.Stand(m, Monolith.Block, new(u, v), size, height, i + 40);
        foreach (var (i, (u, v, size)) in new[]
                 {
                     (0.50f, -0.40f, 0.30f), (-0.42f, 0.62f, 0.28f), (0.76f, -0.02f, 0.20f), (0.00f, 0.90f, 0.18f), (0.56f, 0.10f, 0.12f),
                 }.Index())
            m.Rock(new(u, v, -0.02f), size, i + 3, 0xC8BCAAu);
        // The water flows over the ledge between two stones, bends and falls.
        m.Sheet((x, y) =>
        {
            // The two phases follow each other: over reaches 1 at the lip, and only then does fall
            // leave 0. At y = 0.65, over is 1 and fall 0.5.
            var (over, fall) = (MathF.Min(1, y / Lip), MathF.Max(0, (y - Lip) / (1 - Lip)));
            var aside = (2 * x - 1) * (0.27f + 0.10f * fall * fall) + 0.02f * MathF.Sin(5 * fall);
            var away = -0.72f + 0.30f * over + 0.46f * fall * (2 - fall) + 0.06f * (1 - (2 * x - 1) * (2 * x - 1));
            // Height drops from 1.47 to 1.37 on the ledge, then slowly at first and faster later
            // to exactly 0, as 1.47 - 0.10 - 1.37 = 0. Change these numbers together, or the water
            // ends above or below the ground.
            return Iso.ScreenRight * aside + new Vector3(away, away, 1.47f - 0.10f * over - 1.37f * fall * (0.25f + 0.75f * fall));
        }, new Material(Colour.Linear(0x6CCDEB)) { Pattern = Streaks, Glow = 0.45f }, 24, 48);
        foreach (var (aside, size) in new[] { (-0.38f, 0.17f), (0.38f, 0.15f) })
            m.Rock(Iso.ScreenRight * aside + new Vector3(-0.62f, -0.62f, 1.20f), size, 7, 0xC8BCAAu);
        // The spring above the ledge, between stones.
        foreach (var (aside, away, size) in new[] { (0f, -0.88f, 0.36f), (-0.22f, -0.96f, 0.24f), (0.24f, -0.98f, 0.22f) })
            m.Ellipsoid(Iso.ScreenRight * aside + new Vector3(away, away, 1.38f), new(size, size, 0.07f), new(Colour.Linear(0x4FB8DC)) { Glow = 0.3f });
        foreach (var (aside, size) in new[] { (-0.20f, 0.24f), (0.16f, 0.28f), (-0.46f, 0.18f), (0.44f, 0.17f) })
            m.Rock(Iso.ScreenRight * aside + new Vector3(-1.14f, -1.14f, 1.34f), size, 5, 0xC8BCAAu);
    }).AboveGround();

    /// <summary>
    /// Returns the colour of the falling water: white where it is broken up, otherwise blue. uv.X runs across it, uv.Y down, both from 0 to
    /// 1.
    /// </summary>
    private static Vector3 Streaks(Vector2 uv, Vector3 colour)
    {
        // The water on the ledge is shallow.
        colour = Vector3.Lerp(Shallow, colour, Noise.Step(Lip - 0.06f, Lip + 0.02f, uv.Y));
        foreach (var (middle, wide, from, to, tone) in Torn)
        {
            if (uv.Y < from || uv.Y > to) continue;
            var share = (uv.Y - from) / (to - from);
            // Gives each streak pointed ends: the root is 0 at From and To and 1 halfway. A streak
            // with Wide 0.07 from 0.30 to 0.80 reaches 0.042 at 0.35 and 0.07 at 0.55.
            var reach = wide * MathF.Sqrt(4 * share * (1 - share));
            var beside = MathF.Abs(uv.X - middle - 0.02f * MathF.Sin(9 * uv.Y + 20 * middle));
            if (beside < reach) colour = Vector3.Lerp(colour, tone, Noise.Step(reach, 0.5f * reach, beside));
        }
        // The noise depends only on uv.X, so the white foam at the foot begins at a different
        // height in each column.
        return Vector3.Lerp(colour, White, Noise.Step(0.84f, 1, uv.Y + 0.10f * Noise.Smooth(new(uv.X * 8, 0), 5)));
    }
}
