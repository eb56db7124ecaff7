using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Clocks of a place that lost its minute hands: all show the hour only.</summary>
public static class Clocks
{
    private static readonly Vector2[] Heart =
    [
        new(0, -1), new(0.62f, -0.38f), new(0.95f, 0.10f), new(0.95f, 0.50f), new(0.66f, 0.78f), new(0.30f, 0.74f), new(0, 0.44f),
        new(-0.30f, 0.74f), new(-0.66f, 0.78f), new(-0.95f, 0.50f), new(-0.95f, 0.10f), new(-0.62f, -0.38f),
    ];

    /// <summary>One of the stolen ones: golden, with a heart at its tip.</summary>
    public static void MinuteHand(this Mesh mesh, Vector3 foot, Vector3 tip, float width = 0.024f)
    {
        var along = Vector3.Normalize(tip - foot);
        var across = Vector3.Normalize(Vector3.Cross(along, Iso.ToCamera));   // the heart looks at the player
        mesh.Beam(foot, tip, width, Paint.Gold);
        mesh.Plate(tip, across * width * 2.2f, along * -width * 2.4f, Vector3.Cross(across, along) * width * 0.8f, Heart, Paint.Gold);
    }

    /// <summary>A round clock on a wall, with a rim that stands out.</summary>
    public static void Clock(this Wall wall, float x, float y, float radius, Material rim, float hour = 10, uint hand = 0x3A4560)
    {
        var middle = wall.Corner + wall.Along * x + Vector3.UnitZ * y;
        wall.Mesh.Turn(middle, wall.Out, [new(radius, 0), new(radius, 0.06f), new(radius * 0.86f, 0.06f), new(radius * 0.86f, 0.03f)], rim,
            32, sharp: true);
        wall.Mesh.Disc(middle + wall.Out * 0.032f, wall.Along * radius, Vector3.UnitZ * radius, Paint.Picture(Face(hour, hand)));
    }

    private static SKBitmap Face(float hour, uint hand)
    {
        const int size = 160;
        var bitmap = new SKBitmap(size, size, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint { Color = Tint.Of(hand), IsAntialias = true, StrokeCap = SKStrokeCap.Round, StrokeWidth = 7 };
        canvas.Clear(Tint.Of(0xFFF8EC));
        canvas.Translate(size / 2, size / 2);
        for (var i = 0; i < 12; i++)
        {
            canvas.DrawLine(0, -size * 0.36f, 0, -size * (i % 3 == 0 ? 0.28f : 0.33f), paint);
            canvas.RotateDegrees(30);
        }
        canvas.RotateDegrees(hour * 30);
        paint.StrokeWidth = 15;
        canvas.DrawLine(0, size * 0.06f, 0, -size * 0.21f, paint);
        return bitmap;
    }
}
