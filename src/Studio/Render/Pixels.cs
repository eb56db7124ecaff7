using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Harborside.Studio;

public static class Pixels
{
    /// <summary>Creates a bitmap from rows of red, green, blue and alpha.</summary>
    public static SKBitmap ToBitmap(byte[] rgba, int width, int height)
    {
        var bitmap = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        Marshal.Copy(rgba, 0, bitmap.GetPixels(), rgba.Length);
        return bitmap;
    }

    /// <summary>Creates a square texture with numbers from 0 to 1 for a shader.</summary>
    /// <param name="numbersAt">Returns the numbers for red, green and blue at a position between (0, 0) and (1, 1).</param>
    public static SKBitmap FromNumbers(int size, Func<Vector2, Vector3> numbersAt)
    {
        var pixels = new byte[size * size * 4];
        Parallel.For(0, size, y =>
        {
            for (var x = 0; x < size; x++)
            {
                var numbers = numbersAt(new Vector2(x + 0.5f, y + 0.5f) / size);
                var i = (y * size + x) * 4;
                pixels[i] = ToByte(numbers.X);
                pixels[i + 1] = ToByte(numbers.Y);
                pixels[i + 2] = ToByte(numbers.Z);
                pixels[i + 3] = 255;
            }
        });
        return ToBitmap(pixels, size, size);

        static byte ToByte(float number) => (byte)MathF.Round(255 * Math.Clamp(number, 0, 1));
    }
}
