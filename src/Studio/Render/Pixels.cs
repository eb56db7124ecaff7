using System.Runtime.InteropServices;
using SkiaSharp;

namespace Harborside.Studio;

public static class Pixels
{
    /// <summary>A bitmap from rows of red, green, blue, alpha.</summary>
    public static SKBitmap ToBitmap(byte[] rgba, int width, int height)
    {
        var bitmap = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        Marshal.Copy(rgba, 0, bitmap.GetPixels(), rgba.Length);
        return bitmap;
    }
}
