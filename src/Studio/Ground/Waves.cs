using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// What the game needs to let water move: red is a net of light, green and blue are soft clouds. The picture fits to itself on all sides.
/// </summary>
public static class Waves
{
    public const int Version = 5;

    private const int Size = 512, Meshes = 8, Clouds = 5;

    // How sharply the meshes meet: so that a thread is some pixels wide.
    private const float Tension = 38;

    public static SKBitmap Paint()
    {
        var pixels = new byte[Size * Size * 4];
        Parallel.For(0, Size, y =>
        {
            for (var x = 0; x < Size; x++)
            {
                var p = new Vector2(x + 0.5f, y + 0.5f) / Size;
                var bent = p + (new Vector2(Cloud(p, 51), Cloud(p, 61)) - new Vector2(0.5f)) * 0.10f;
                var i = (y * Size + x) * 4;
                pixels[i] = ToByte(MathF.Min(1, 1.5f * Net(bent * Meshes + new Vector2(Meshes))));
                pixels[i + 1] = ToByte(Cloud(p, 31));
                pixels[i + 2] = ToByte(Cloud(p, 41));
                pixels[i + 3] = 255;
            }
        });
        return Pixels.ToBitmap(pixels, Size, Size);
    }

    /// <summary>
    /// 0 within a mesh, a half where two meet, more in the knots. It has no creases, so the game can draw a thread along any height,
    /// and it stays sharp however close one looks.
    /// </summary>
    private static float Net(Vector2 p)
    {
        var (column, row) = ((int)p.X, (int)p.Y);
        Span<float> distances = stackalloc float[25];
        var nearest = float.MaxValue;
        for (var i = 0; i < distances.Length; i++)
        {
            var (x, y) = (column + i % 5 - 2, row + i / 5 - 2);
            float Offset(int seed) => 0.5f + 0.78f * (Noise.Hash((x + Meshes) % Meshes, (y + Meshes) % Meshes, seed) - 0.5f);
            distances[i] = Vector2.Distance(p, new(x + Offset(15), y + Offset(16)));
            nearest = MathF.Min(nearest, distances[i]);
        }
        var (sum, squares) = (0f, 0f);
        foreach (var distance in distances)
        {
            var share = MathF.Exp(Tension * (nearest - distance));
            (sum, squares) = (sum + share, squares + share * share);
        }
        return 1 - squares / (sum * sum);
    }

    private static float Cloud(Vector2 p, int seed) => (Noise.Smooth(p * Clouds, seed, Clouds) * 4
        + Noise.Smooth(p * Clouds * 2, seed + 1, Clouds * 2) * 2 + Noise.Smooth(p * Clouds * 4, seed + 2, Clouds * 4)) / 7;

    private static byte ToByte(float share) => (byte)MathF.Round(255 * share);
}
