/*
 * Packs layers of different sizes into one bitmap by taking the farthest reach from their origins
 * to each side as the cell size, then copying each layer so that its origin meets the shared
 * pivot.
 */
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Animation frames side by side, in cells of equal size with the pivot at the same position in each.</summary>
public sealed record FrameStrip(SKBitmap Bitmap, SKPoint Pivot) : IDisposable
{
    /// <param name="canvas">See <see cref="PictureRecipe.Canvas"/>.</param>
    public static FrameStrip Of(IReadOnlyList<Layer> frames, (int Sides, int Above, int Below)? canvas = null)
    {
        var left = frames.Max(f => f.Origin.X);
        var above = frames.Max(f => f.Origin.Y);
        var right = frames.Max(f => f.Bitmap.Width - f.Origin.X);
        var below = frames.Max(f => f.Bitmap.Height - f.Origin.Y);
        if (canvas is { } least)
        {
            (left, right) = (MathF.Max(left, least.Sides), MathF.Max(right, least.Sides));
            (above, below) = (MathF.Max(above, least.Above), MathF.Max(below, least.Below));
        }
        var (width, height) = ((int)MathF.Ceiling(left + right), (int)MathF.Ceiling(above + below));
        var strip = new SKBitmap(width * frames.Count, height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        for (var i = 0; i < frames.Count; i++)
        {
            var source = frames[i].Bitmap;
            // Two frames 10 wide with origins at 2 and 7 give left 7, right 8 and width 15, so
            // they start at 5 and 15.
            var x = (int)(i * width + left - frames[i].Origin.X);
            var y = (int)(above - frames[i].Origin.Y);
            // Shares the strip's memory and row stride, so ReadPixels writes straight into the
            // cell, converting to unpremultiplied alpha.
            using var cell = new SKPixmap(strip.Info.WithSize(source.Width, source.Height), strip.GetAddress(x, y), strip.RowBytes);
            source.PeekPixels().ReadPixels(cell);
        }
        // Y is measured up from the bottom edge, whereas layer origins count down from the top.
        return new(strip, new(left, height - above));
    }

    public void Dispose() => Bitmap.Dispose();
}
