/*
 * Extends the canvas with antialiased fills for flat pictures. Each call creates its own paint and
 * disposes it after drawing, so calls share no state. Boxes use the same corner radius on both
 * axes.
 */
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Draws rounded boxes and rays in flat pictures.</summary>
public static class Boxes
{
    public static void Fill(this SKCanvas canvas, SKRect box, float radius, SKColor colour)
    {
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        canvas.DrawRoundRect(box, radius, radius, paint);
    }

    public static void Gradient(this SKCanvas canvas, SKRect box, float radius, SKColor top, SKColor bottom)
    {
        using var paint = new SKPaint { IsAntialias = true };
        // The gradient is in canvas coordinates, so it must start and end at the box's own edges;
        // equal x values make it vertical.
        paint.Shader = SKShader.CreateLinearGradient(new(0, box.Top), new(0, box.Bottom), [top, bottom], SKShaderTileMode.Clamp);
        canvas.DrawRoundRect(box, radius, radius, paint);
    }

    /// <summary>Draws twelve rays around a point.</summary>
    public static void Rays(this SKCanvas canvas, float x, float y, float length, SKColor colour)
    {
        const int count = 12;
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        using var fan = new SKPathBuilder();
        for (var i = 0; i < count; i++)
        {
            fan.MoveTo(x, y);
            foreach (var edge in new[] { 0f, 0.5f })
            {
                // Each ray fills half of its 30° slot: for i = 0 the edges lie at 9° and 24°,
                // which leaves a 15° gap.
                var (sin, cos) = MathF.SinCos((i + 0.3f + edge) * MathF.Tau / count);
                fan.LineTo(x + cos * length, y + sin * length);
            }
            fan.Close();
        }
        using var path = fan.Detach();
        canvas.DrawPath(path, paint);
    }
}
