using System.Numerics;
using Harborside.Game.World;

namespace Harborside.Game.CityLife;

/// <summary>Finds the parts of a view in which clouds are visible, so that only those are drawn. About half of the sky is clear.</summary>
/// <param name="from">The value of the pattern above which clouds are visible.</param>
/// <param name="scale">The number of repetitions of the pattern per unit of the world.</param>
internal sealed class CloudPatches(float from, float scale)
{
    private const int Columns = 20;
    private const int Rows = 22;

    // Each peak is the maximum of a square with this number of pixels per side.
    private const int Step = 4;

    // In pixels, because the GPU interpolates between neighbouring pixels.
    private const int Margin = 2;

    private const float Rounding = 0.002f;

    private static readonly Lazy<byte[]> Peaks = new(FindPeaks);

    private readonly Vertex[] _corners = new Vertex[Columns * Rows * 2];
    private (Rect View, Vector4 Drift, uint Colour) _last;
    private int _count;

    /// <summary>Returns the corners of rectangles that cover all visible clouds.</summary>
    /// <param name="drift">By how much the large and the small pattern have moved.</param>
    public ReadOnlySpan<Vertex> Find(Rect view, Vector4 drift, uint colour)
    {
        if (_last != (view, drift, colour))
        {
            _last = (view, drift, colour);
            _count = Build(view, drift, colour);
        }
        return _corners.AsSpan(0, _count);
    }

    private int Build(Rect view, Vector4 drift, uint colour)
    {
        var (cell, count) = (view.Size / new Vector2(Columns, Rows), 0);
        for (var row = 0; row < Rows; row++)
        {
            for (var (start, column) = (0, 0); column <= Columns; column++)
            {
                if (column < Columns && IsSeen(view.Min + (cell * new Vector2(column, row)), cell, drift))
                    continue;
                if (start < column)
                {
                    var (min, max) = (view.Min + (cell * new Vector2(start, row)), view.Min + (cell * new Vector2(column, row + 1)));
                    _corners[count++] = new Vertex(min, Vector2.Zero, colour);
                    _corners[count++] = new Vertex(new Vector2(min.X, max.Y), Vector2.Zero, colour);
                    _corners[count++] = new Vertex(max, Vector2.Zero, colour);
                    _corners[count++] = new Vertex(new Vector2(max.X, min.Y), Vector2.Zero, colour);
                }
                start = column + 1;
            }
        }
        return count;
    }

    // Reads the pattern at the same positions as the shader.
    private bool IsSeen(Vector2 corner, Vector2 size, Vector4 drift)
    {
        var (spot, reach) = (corner * new Vector2(1, 2) * scale, size * new Vector2(1, 2) * scale);
        var large = FindPeak(spot + new Vector2(drift.X, drift.Y), reach);
        var small = FindPeak((2 * spot) + new Vector2(drift.Z + 0.4f, drift.W + 0.4f), 2 * reach);
        return (0.65f * large) + (0.35f * small) > from - Rounding;
    }

    private static float FindPeak(Vector2 corner, Vector2 size)
    {
        var (peaks, pixels) = (Peaks.Value, Sea.Waves.Value.Width);
        var (first, last) = (((corner * pixels) - new Vector2(Margin)) / Step, (((corner + size) * pixels) + new Vector2(Margin)) / Step);
        var (side, peak) = (pixels / Step, 0);
        var (left, columns) = ((int)MathF.Floor(first.X), (int)MathF.Floor(last.X) - (int)MathF.Floor(first.X) + 1);
        for (var y = (int)MathF.Floor(first.Y); y <= last.Y; y++)
        {
            var row = peaks.AsSpan(Wrap(y) * side, side);
            for (var (x, count) = (Wrap(left), 0); count < columns; count++)
            {
                peak = Math.Max(peak, row[x]);
                x = x + 1 == side ? 0 : x + 1;
            }
        }
        return peak / 255f;

        int Wrap(int place) => ((place % side) + side) % side;
    }

    private static byte[] FindPeaks()
    {
        var pattern = Sea.Waves.Value;
        var side = pattern.Width / Step;
        var peaks = new byte[side * side];
        for (var pixel = 0; pixel < pattern.Pixels.Length; pixel++)
        {
            ref var peak = ref peaks[(pixel / pattern.Width / Step * side) + (pixel % pattern.Width / Step)];
            peak = Math.Max(peak, (byte)(pattern.Pixels[pixel] >> 8));
        }
        return peaks;
    }
}
