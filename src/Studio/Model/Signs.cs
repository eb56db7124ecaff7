using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// Pictures for signboards, drawn flat; the renderer puts them on the wall. Symbols only: the game speaks many languages.
/// </summary>
public static class Signs
{
    public static SKBitmap Cross(uint board, uint cross) => Draw(1, board, (canvas, width, height) =>
    {
        using var paint = new SKPaint { Color = Tint.Of(cross) };
        canvas.DrawRect(width * 0.38f, height * 0.14f, width * 0.24f, height * 0.72f, paint);
        canvas.DrawRect(width * 0.14f, height * 0.38f, width * 0.72f, height * 0.24f, paint);
    });

    /// <summary>A board as many times wider than high as the aspect says.</summary>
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
