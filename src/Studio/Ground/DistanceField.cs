using System.Numerics;

namespace Harborside.Studio;

/// <summary>Distance in tiles to the rounded border of a set of tiles: positive inside, negative outside.</summary>
public sealed class DistanceField : Field
{
    // Bays and headlands, some tiles wide, and what waves gnaw at them. More would drown houses at the shore.
    private const float Bays = 1.0f, Wobble = 0.30f;

    /// <param name="inside">Also asked for tiles beyond the map.</param>
    /// <param name="seed">Borders with the same one wind side by side.</param>
    public DistanceField(int tilesU, int tilesV, Func<int, int, bool> inside, int seed = 11)
        : base(tilesU, tilesV)
    {
        for (var y = 0; y < Height; y++)
            for (var x = 0; x < Width; x++)
                Values[y * Width + x] = inside(x / Cells - Margin, y / Cells - Margin) ? 1 : 0;
        for (var pass = 0; pass < 3; pass++) Blur(Cells * 2 / 5);

        var mask = new bool[Values.Length];
        for (var y = 0; y < Height; y++)
            for (var x = 0; x < Width; x++)
            {
                var (p, value) = (new Vector2(x, y) / Cells, Values[y * Width + x]);
                var bend = (Noise.Smooth(p * 0.33f, seed + 3) - 0.5f) * Bays + (Noise.Cloud(p * 0.9f, seed) - 0.5f) * Wobble;
                mask[y * Width + x] = value + bend * MathF.Min(1, 5 * value * (1 - value)) > 0.5f;
            }
        float[] inner = Distances(mask, false), outer = Distances(mask, true);
        Values = [.. inner.Zip(outer, (a, b) => (a - b) / Cells)];
        Blur(1);
    }

    /// <summary>Steps to the nearest cell whose mask equals target, by a sweep down and a sweep up.</summary>
    private float[] Distances(bool[] mask, bool target)
    {
        var d = new float[mask.Length];
        for (var i = 0; i < d.Length; i++) d[i] = mask[i] == target ? 0 : 1e6f;
        for (var i = 0; i < d.Length; i++) Relax(i, -1);
        for (var i = d.Length - 1; i >= 0; i--) Relax(i, 1);
        return d;

        void Relax(int i, int way)
        {
            int x = i % Width, y = i / Width;
            void From(int dx, int dy, float step)
            {
                int nx = x + dx * way, ny = y + dy * way;
                if (nx >= 0 && ny >= 0 && nx < Width && ny < Height) d[i] = MathF.Min(d[i], d[ny * Width + nx] + step);
            }
            From(1, 0, 1);
            From(0, 1, 1);
            From(1, 1, 1.414f);
            From(-1, 1, 1.414f);
        }
    }
}
