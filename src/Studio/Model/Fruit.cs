/*
 * Draws a slice of fruit into a bitmap from the outside in: peel, a disc of skin, then one segment
 * repeated around the middle. The caller owns the bitmap.
 */
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Pictures of cut fruit for <see cref="Shaping.Disc"/>.</summary>
public static class Fruit
{
    /// <summary>Draws segments of pulp between white skin.</summary>
    public static SKBitmap Cut(uint peel, uint skin, uint pulp, int segments)
    {
        const int size = 320;
        var bitmap = new SKBitmap(size, size, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(Tint.Of(peel));
        canvas.Translate(size / 2, size / 2);
        using var paint = new SKPaint { IsAntialias = true, Color = Tint.Of(skin) };
        // Must be drawn before the paint gets its gradient. It leaves a ring of peel, 0.035 * 320
        // = 11 pixels wide.
        canvas.DrawCircle(0, 0, size * 0.465f, paint);
        paint.Shader = SKShader.CreateRadialGradient(default, size * 0.42f, [Tint.Of(skin), Tint.Of(pulp)], [0.05f, 0.75f],
            SKShaderTileMode.Clamp);
        paint.StrokeJoin = SKStrokeJoin.Round;
        paint.Style = SKPaintStyle.StrokeAndFill;
        paint.StrokeWidth = size * 0.05f;
        using var segment = new SKPathBuilder();
        // A segment takes 72% of its share of the circle, and skin shows in the rest: with 10
        // segments 26 of 36 degrees, before the stroke widens it by 8 pixels on each side.
        var half = MathF.PI / segments * 0.72f;
        segment.MoveTo(0, -size * 0.08f);
        segment.LineTo(-MathF.Sin(half) * size * 0.38f, -MathF.Cos(half) * size * 0.38f);
        segment.QuadTo(0, -size * 0.41f, MathF.Sin(half) * size * 0.38f, -MathF.Cos(half) * size * 0.38f);
        segment.Close();
        using var path = segment.Detach();
        for (var i = 0; i < segments; i++)
        {
            canvas.DrawPath(path, paint);
            canvas.RotateDegrees(360f / segments);
        }
        return bitmap;
    }
}
