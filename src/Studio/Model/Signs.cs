using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Pictures for signboards. They contain only symbols, because the game is translated.</summary>
public static class Signs
{
    public static SKBitmap Cross(uint board, uint cross) => Draw(1, board, (canvas, width, height) =>
    {
        using var paint = new SKPaint { Color = Tint.Of(cross) };
        canvas.DrawRect(width * 0.38f, height * 0.14f, width * 0.24f, height * 0.72f, paint);
        canvas.DrawRect(width * 0.14f, height * 0.38f, width * 0.72f, height * 0.24f, paint);
    });

    /// <summary>Draws a board. The aspect is its width divided by its height.</summary>
    public static SKBitmap Draw(float aspect, uint board, Action<SKCanvas, float, float> draw)
    {
        const int height = 96;
        var bitmap = new SKBitmap((int)(height * aspect), height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(Tint.Of(board));
        draw(canvas, bitmap.Width, height);
        return bitmap;
    }
}
