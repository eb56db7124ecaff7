using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// What the game needs to let water move: red is a net of light, green and blue are soft clouds. The picture fits to itself on all sides.
/// </summary>
public static class Waves
{
    public const int Version = 3;

    private const int Size = 256, Meshes = 9, Clouds = 5;

    public static SKBitmap Paint()
    {
        var pixels = new byte[Size * Size * 4];
        for (var y = 0; y < Size; y++)
            for (var x = 0; x < Size; x++)
            {
                var p = new Vector2(x + 0.5f, y + 0.5f) / Size;
                var bent = p + (new Vector2(Cloud(p, 51), Cloud(p, 61)) - new Vector2(0.5f)) * 0.10f;
                var (nearest, next) = Noise.Spots(new(bent.X * Meshes + Meshes, bent.Y * Meshes + Meshes), 15, Meshes);
                var i = (y * Size + x) * 4;
                pixels[i] = ToByte(MathF.Pow(1 - Noise.Step(0, 0.26f, next - nearest), 2) * Noise.Step(0.30f, 0.62f, Cloud(p, 71)));
                pixels[i + 1] = ToByte(Cloud(p, 31));
                pixels[i + 2] = ToByte(Cloud(p, 41));
                pixels[i + 3] = 255;
            }
        return Pixels.ToBitmap(pixels, Size, Size);
    }

    private static float Cloud(Vector2 p, int seed) => (Noise.Smooth(p * Clouds, seed, Clouds) * 4
        + Noise.Smooth(p * Clouds * 2, seed + 1, Clouds * 2) * 2 + Noise.Smooth(p * Clouds * 4, seed + 2, Clouds * 4)) / 7;

    private static byte ToByte(float share) => (byte)MathF.Round(255 * share);
}
