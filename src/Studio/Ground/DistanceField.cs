using System.Numerics;

namespace Harborside.Studio;

/// <summary>Distance in tiles to the rounded border of a set of tiles: positive inside, negative outside.</summary>
public sealed class DistanceField : Field
{
    // How far the border swings to both sides of the tiles' edges, and what waves gnaw at it. More would drown houses at the shore.
    private const float Swing = 1.0f, Wobble = 0.30f;

    // Headlands reach so much farther out, bays so much farther in.
    private const float Headland = 0.65f, Bay = 0.45f;

    private const float Far = 1e6f;

    /// <param name="inside">Also asked for tiles beyond the map.</param>
    /// <param name="seed">Borders with the same one wind side by side.</param>
    /// <param name="isCoast">Long straight borders get bays and headlands.</param>
    public DistanceField(int tilesU, int tilesV, Func<int, int, bool> inside, int seed = 11, bool isCoast = false)
        : base(tilesU, tilesV)
    {
        for (var y = 0; y < Height; y++)
            for (var x = 0; x < Width; x++)
                Values[y * Width + x] = inside(x / Cells - Margin, y / Cells - Margin) ? 1 : 0;
        for (var pass = 0; pass < 3; pass++) Blur(Cells * 2 / 5);
        var rounded = Values;
        Measure((i, p) => rounded[i] - 0.5f + MathF.Min(1, 5 * rounded[i] * (1 - rounded[i]))
            * ((Noise.Smooth(p * 0.33f, seed + 3) - 0.5f) * Swing + (Noise.Cloud(p * 0.9f, seed) - 0.5f) * Wobble));
        if (isCoast) Indent(rounded, seed);
        Blur(1);
    }

    private void Indent(float[] rounded, int seed)
    {
        // Rivers stay open and islets whole: headlands need wide water before them, and bays wide land behind them.
        const float width = 1.7f;
        var distances = Values;
        Measure((i, _) => -distances[i] - width);
        var water = Values;
        Measure((i, _) => distances[i] - width);
        var land = Values;
        Measure((i, p) =>
        {
            var swing = 2.6f * (Noise.Smooth(p * 0.16f, seed + 5) - 0.5f) + 0.8f * (Noise.Smooth(p * 0.41f, seed + 6) - 0.5f);
            var (reach, room) = swing > 0 ? (Headland, water[i] + distances[i]) : (Bay, land[i] - distances[i]);
            var border = distances[i] + Math.Clamp(swing, -1, 1) * reach * Noise.Step(-width - 0.7f, -width - 0.2f, room);
            // The middle of a tile stays dry.
            return MathF.Max(border, 3 * (rounded[i] - 0.85f));
        });
    }

    /// <summary>Finds the distances to where a level is 0.</summary>
    private void Measure(Func<int, Vector2, float> levelAt)
    {
        var level = new float[Width * Height];
        Parallel.For(0, Height, y =>
        {
            for (var i = y * Width; i < (y + 1) * Width; i++) level[i] = levelAt(i, new Vector2(i % Width, y) / Cells);
        });

        // Every cell learns from its neighbours which point of the border is the nearest.
        var nearest = new Vector2[level.Length];
        Array.Fill(nearest, new(Far));
        for (var i = 0; i < level.Length; i++)
        {
            if (i % Width + 1 < Width) Cross(i, i + 1);
            if (i + Width < level.Length) Cross(i, i + Width);
        }
        for (var i = 0; i < level.Length; i++) Learn(i, -1);
        for (var i = level.Length - 1; i >= 0; i--) Learn(i, 1);
        Values = [.. level.Select((value, i) => MathF.CopySign(Vector2.Distance(PointOf(i), nearest[i]) / Cells, value))];

        void Cross(int a, int b)
        {
            if (level[a] > 0 == level[b] > 0) return;
            var point = Vector2.Lerp(PointOf(a), PointOf(b), level[a] / (level[a] - level[b]));
            Offer(a, point);
            Offer(b, point);
        }

        void Learn(int i, int way)
        {
            foreach (var (dx, dy) in new[] { (1, 0), (0, 1), (1, 1), (-1, 1) })
            {
                int x = i % Width + dx * way, y = i / Width + dy * way;
                if (x >= 0 && y >= 0 && x < Width && y < Height) Offer(i, nearest[y * Width + x]);
            }
        }

        void Offer(int i, Vector2 point)
        {
            if (Vector2.DistanceSquared(PointOf(i), point) < Vector2.DistanceSquared(PointOf(i), nearest[i])) nearest[i] = point;
        }

        Vector2 PointOf(int i) => new(i % Width, i / Width);
    }
}
