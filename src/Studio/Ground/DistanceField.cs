using System.Numerics;

namespace Harborside.Studio;

/// <summary>Distance in tiles to the border of a set of tiles, whose corners are rounded: positive inside, negative outside.</summary>
public sealed class DistanceField : Field
{
    // In tiles: how far the border winds to both sides of the edges of the tiles, and how uneven it is. With higher values, water would
    // reach buildings at the shore.
    private const float Swing = 1.0f, Wobble = 0.30f;

    // In tiles: how far headlands and bays move the border of a coast.
    private const float Headland = 0.65f, Bay = 0.45f;

    private const float Far = 1e6f;

    /// <param name="inside">Whether a tile belongs to the set. It is also called for tiles outside the map.</param>
    /// <param name="seed">Two borders with the same seed wind in parallel.</param>
    /// <param name="isCoast">Whether long straight borders get headlands and bays.</param>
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
        // Headlands only grow where the water in front is wide, and bays only where the land behind is wide, so that rivers stay open and
        // small islets whole.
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
            // The middle of a tile always stays inside.
            return MathF.Max(border, 3 * (rounded[i] - 0.85f));
        });
    }

    /// <summary>Computes the distances to the line where a level is 0.</summary>
    private void Measure(Func<int, Vector2, float> levelAt)
    {
        var level = new float[Width * Height];
        Parallel.For(0, Height, y =>
        {
            for (var i = y * Width; i < (y + 1) * Width; i++) level[i] = levelAt(i, new Vector2(i % Width, y) / Cells);
        });

        // Passes the nearest point of the border from each cell to its neighbours.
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
