using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Pictures for signboards, drawn flat; the renderer puts them on the wall.</summary>
public static class Signs
{
    public static SKBitmap Word(string text, uint board, uint letters, float aspect = 3.2f) =>
        Draw(aspect, board, (canvas, width, height) =>
    {
        using var font = Fonts.Black(height * 0.66f);
        using var paint = new SKPaint { Color = Tint.Of(letters), IsAntialias = true };
        var fit = Math.Min(1, width * 0.88f / font.MeasureText(text));
        canvas.Translate(width / 2, height / 2);
        canvas.Scale(fit, 1);
        canvas.DrawText(text, 0, height * 0.235f, SKTextAlign.Center, font, paint);
    });

    public static SKBitmap Cross(uint board, uint cross) => Draw(1, board, (canvas, width, height) =>
    {
        using var paint = new SKPaint { Color = Tint.Of(cross) };
        canvas.DrawRect(width * 0.38f, height * 0.14f, width * 0.24f, height * 0.72f, paint);
        canvas.DrawRect(width * 0.14f, height * 0.38f, width * 0.72f, height * 0.24f, paint);
    });

    public static SKBitmap Clock() => Draw(1, 0xFFF8EC, (canvas, width, height) =>
    {
        using var paint = new SKPaint
        {
            Color = Tint.Of(0x3A4560),
            IsAntialias = true,
            StrokeWidth = width * 0.09f,
            StrokeCap = SKStrokeCap.Round,
            Style = SKPaintStyle.Stroke
        };
        canvas.DrawCircle(width / 2, height / 2, width * 0.42f, paint);
        canvas.DrawLine(width / 2, height / 2, width / 2, height * 0.24f, paint);
        canvas.DrawLine(width / 2, height / 2, width * 0.68f, height * 0.58f, paint);
    });

    private static SKBitmap Draw(float aspect, uint board, Action<SKCanvas, float, float> draw)
    {
        const int height = 96;
        var bitmap = new SKBitmap((int)(height * aspect), height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(Tint.Of(board));
        draw(canvas, bitmap.Width, height);
        return bitmap;
    }
}
