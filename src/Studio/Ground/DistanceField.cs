using System.Numerics;

namespace Harborside.Studio;

/// <summary>
/// Distance in tiles to the rounded border of a set of tiles: positive inside, negative outside. It is known some tiles beyond the map.
/// </summary>
public sealed class DistanceField
{
    /// <summary>Tiles that are added on every side of the map.</summary>
    public const int Margin = 6;

    /// <summary>How many values stand for the side of a tile.</summary>
    public const int Cells = 10;

    private const float Wobble = 0.20f;

    private readonly int _width, _height;
    private readonly float[] _signed;

    /// <param name="inside">Also asked for tiles beyond the map.</param>
    public DistanceField(int tilesU, int tilesV, Func<int, int, bool> inside)
    {
        (_width, _height) = ((tilesU + 2 * Margin) * Cells, (tilesV + 2 * Margin) * Cells);
        var soft = new float[_width * _height];
        for (var y = 0; y < _height; y++)
            for (var x = 0; x < _width; x++)
                soft[y * _width + x] = inside(x / Cells - Margin, y / Cells - Margin) ? 1 : 0;
        for (var pass = 0; pass < 3; pass++) soft = Blurred(soft, Cells / 3);

        var mask = new bool[_width * _height];
        for (var y = 0; y < _height; y++)
            for (var x = 0; x < _width; x++)
                mask[y * _width + x] = soft[y * _width + x] + (Noise.Cloud(new Vector2(x, y) * 0.9f / Cells, 11) - 0.5f) * Wobble
                    * 2 > 0.5f;
        float[] inner = Distances(mask, false), outer = Distances(mask, true);
        _signed = Blurred([.. inner.Zip(outer, (a, b) => (a - b) / Cells)], 1);
    }

    public float At(float u, float v)
    {
        var x = Math.Clamp((u + Margin) * Cells - 0.5f, 0, _width - 1.001f);
        var y = Math.Clamp((v + Margin) * Cells - 0.5f, 0, _height - 1.001f);
        int ix = (int)x, iy = (int)y, i = iy * _width + ix;
        var right = ix + 1 < _width ? 1 : 0;
        var below = iy + 1 < _height ? _width : 0;
        return float.Lerp(float.Lerp(_signed[i], _signed[i + right], x - ix),
            float.Lerp(_signed[i + below], _signed[i + below + right], x - ix), y - iy);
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
            int x = i % _width, y = i / _width;
            void From(int dx, int dy, float step)
            {
                int nx = x + dx * way, ny = y + dy * way;
                if (nx >= 0 && ny >= 0 && nx < _width && ny < _height) d[i] = MathF.Min(d[i], d[ny * _width + nx] + step);
            }
            From(1, 0, 1);
            From(0, 1, 1);
            From(1, 1, 1.414f);
            From(-1, 1, 1.414f);
        }
    }

    private float[] Blurred(float[] source, int reach)
    {
        return Pass(Pass(source, 1, 0), 0, 1);

        float[] Pass(float[] from, int dx, int dy)
        {
            var to = new float[from.Length];
            for (var y = 0; y < _height; y++)
                for (var x = 0; x < _width; x++)
                {
                    var sum = 0f;
                    for (var k = -reach; k <= reach; k++)
                        sum += from[Math.Clamp(y + k * dy, 0, _height - 1) * _width + Math.Clamp(x + k * dx, 0, _width - 1)];
                    to[y * _width + x] = sum / (reach * 2 + 1);
                }
            return to;
        }
    }
}
