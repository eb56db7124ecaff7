using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

public readonly record struct SurfacePoint(Vector3 Normal, Vector3 Colour, Material Material);

/// <summary>The visible surface for each sample. Finds edges by comparing neighbouring samples.</summary>
public sealed class SurfaceBuffer(int width, int height, float tile)
{
    private const float Rounding = 0.010f;   // in tiles: width of the rounding of an edge
    private const float Shine = 0.42f;   // how much lighter an outer edge is
    private const float Cavity = 0.30f;   // how much darker an inner edge is
    private const float Outline = 0.34f;   // how much darker a silhouette is
    private const float Vividness = 1.18f;   // saturation of the finished picture

    private readonly float[] _depth = new float[width * height];
    private readonly Vector3[] _colours = new Vector3[width * height];
    private readonly Material?[] _materials = new Material?[width * height];   // null where there is no surface
    private Vector3[] _normals = new Vector3[width * height];
    private readonly int _reach = Math.Max(1, (int)(tile * Rounding));

    public int Width => width;
    public int Height => height;

    public bool Has(int x, int y) => x >= 0 && y >= 0 && x < width && y < height && _materials[y * width + x] is not null;
    public float Depth(int x, int y) => _depth[y * width + x];

    public SurfacePoint At(int x, int y)
    {
        var i = y * width + x;
        return new(_normals[i], _colours[i], _materials[i]!);
    }

    public void Set(int x, int y, float depth, SurfacePoint point)
    {
        var i = y * width + x;
        _depth[i] = depth;
        _normals[i] = point.Normal;
        _colours[i] = point.Colour;
        _materials[i] = point.Material;
    }

    /// <summary>Blends normals across edges, so that they are lit as if they were rounded.</summary>
    public void RoundNormals()
    {
        var rounded = new Vector3[_normals.Length];
        Parallel.For(0, height, y =>
        {
            for (var x = 0; x < width; x++)
            {
                if (!Has(x, y)) continue;
                var sum = Normal(x, y);
                foreach (var (dx, dy) in Around)
                    if (SameBody(x, y, x + dx * _reach, y + dy * _reach))
                        sum += Normal(x + dx * _reach, y + dy * _reach);
                rounded[y * width + x] = Vector3.Normalize(sum);
            }
        });
        _normals = rounded;
    }

    /// <summary>Returns the brightness of edges: higher on outer ones, lower in corners and along silhouettes.</summary>
    public float EdgeTone(int x, int y)
    {
        var bend = 0f;
        if (SameBody(x, y, x - _reach, y) && SameBody(x, y, x + _reach, y))
            bend += Vector3.Dot(Normal(x + _reach, y) - Normal(x - _reach, y), Iso.ScreenRight);
        if (SameBody(x, y, x, y - _reach) && SameBody(x, y, x, y + _reach))
            bend += Vector3.Dot(Normal(x, y - _reach) - Normal(x, y + _reach), Iso.ScreenUp);
        var tone = 1 + (bend > 0 ? MathF.Min(bend, 1) * Shine : MathF.Max(bend, -1) * Cavity);

        var open = 0;
        foreach (var (dx, dy) in Around)
        {
            int nx = x + dx * _reach, ny = y + dy * _reach;
            if (!Has(nx, ny) || Depth(x, y) - Depth(nx, ny) > 0.25f) open++;
        }
        return tone * (1 - Outline * MathF.Min(1, open / 3f));
    }

    /// <summary>Averages n×n samples for each pixel.</summary>
    public SKBitmap Reduce(Vector3[] light, int n)
    {
        int outWidth = width / n, outHeight = height / n;
        var pixels = new byte[outWidth * outHeight * 4];
        Parallel.For(0, outHeight, y =>
        {
            for (var x = 0; x < outWidth; x++)
            {
                var (sum, covered) = (Vector3.Zero, 0);
                for (var s = 0; s < n * n; s++)
                {
                    var i = (y * n + s / n) * width + x * n + s % n;
                    if (_materials[i] is null) continue;
                    sum += Colour.Shoulder(light[i]);
                    covered++;
                }
                if (covered == 0) continue;
                var colour = Colour.Saturate(sum / covered, Vividness);
                var o = (y * outWidth + x) * 4;
                pixels[o] = Colour.ToSrgbByte(colour.X);
                pixels[o + 1] = Colour.ToSrgbByte(colour.Y);
                pixels[o + 2] = Colour.ToSrgbByte(colour.Z);
                pixels[o + 3] = (byte)(covered * 255 / (n * n));
            }
        });
        return Pixels.ToBitmap(pixels, outWidth, outHeight);
    }

    private static readonly (int X, int Y)[] Around = [(-1, 0), (1, 0), (0, -1), (0, 1), (-1, -1), (1, -1), (-1, 1), (1, 1)];

    private Vector3 Normal(int x, int y) => _normals[y * width + x];

    private bool SameBody(int x, int y, int nx, int ny) => Has(nx, ny) && MathF.Abs(Depth(x, y) - Depth(nx, ny)) < 0.08f;
}
