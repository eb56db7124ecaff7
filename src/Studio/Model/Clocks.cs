using System.Numerics;
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Clocks of an island whose minute hands were stolen: they only show the hour.</summary>
public static class Clocks
{
    private static readonly Vector2[] Heart =
    [
        new(0, -1), new(0.62f, -0.38f), new(0.95f, 0.10f), new(0.95f, 0.50f), new(0.66f, 0.78f), new(0.30f, 0.74f), new(0, 0.44f),
        new(-0.30f, 0.74f), new(-0.66f, 0.78f), new(-0.95f, 0.50f), new(-0.95f, 0.10f), new(-0.62f, -0.38f),
    ];

    /// <summary>Adds one of the stolen minute hands: golden, with a heart at its tip.</summary>
    public static void MinuteHand(this Mesh mesh, Vector3 foot, Vector3 tip, float width = 0.024f)
    {
        var along = Vector3.Normalize(tip - foot);
        var across = Vector3.Normalize(Vector3.Cross(along, Iso.ToCamera));   // turns the heart towards the camera
        mesh.Beam(foot, tip, width, Paint.Gold);
        mesh.Plate(tip, across * width * 2.2f, along * -width * 2.4f, Vector3.Cross(across, along) * width * 0.8f, Heart, Paint.Gold);
    }

    /// <summary>Adds a round clock with a protruding rim to a wall.</summary>
    public static void Clock(this Wall wall, float x, float y, float radius, Material rim, float hour = 10, Material? hand = null)
    {
        wall.Dial(x, y, radius, rim, Face.Value);
        var (mesh, middle) = (wall.Mesh, wall.Place(x, y, 0));
        var (sin, cos) = MathF.SinCos(hour / 12 * MathF.Tau);
        var (up, side) = (wall.Along * sin + Vector3.UnitZ * cos, wall.Along * cos - Vector3.UnitZ * sin);
        Vector2[] spade = [new(-0.5f, -0.7f), new(0.5f, -0.7f), new(0.4f, 1.5f), new(1.1f, 2.2f), new(0, 4.2f), new(-1.1f, 2.2f),
            new(-0.4f, 1.5f)];
        mesh.Plate(middle + wall.Out * 0.028f, side * radius * 0.16f, up * radius * 0.15f, wall.Out * 0.016f, spade, hand ?? Paint.Dark);
    }

    /// <summary>
    /// Adds a clock that must show a certain hour. Its hand is painted on the face, so that it is also right on mirrored buildings.
    /// </summary>
    public static void ClockThatStoppedAt(this Wall wall, float hour, float x, float y, float radius, Material rim) =>
        wall.Dial(x, y, radius, rim, Paint.Picture(Hours(hour)));

    private static void Dial(this Wall wall, float x, float y, float radius, Material rim, Material face)
    {
        var (mesh, middle) = (wall.Mesh, wall.Place(x, y, 0));
        mesh.Turn(middle, wall.Out, [new(radius, 0), new(radius, 0.05f), new(radius * 0.88f, 0.05f), new(radius * 0.88f, 0.02f)], rim, 36,
            sharp: true);
        mesh.Disc(middle + wall.Out * 0.024f, wall.Along * radius, Vector3.UnitZ * radius, face);
    }

    private static readonly Lazy<Material> Face = new(() => Paint.Picture(Hours()));

    private static SKBitmap Hours(float? hand = null)
    {
        const int size = 200;
        var bitmap = new SKBitmap(size, size, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint { Color = Tint.Of(0x4A5570), IsAntialias = true, StrokeCap = SKStrokeCap.Round };
        canvas.Clear(Tint.Of(0xFFF6E0));
        canvas.Translate(size / 2, size / 2);
        for (var i = 0; i < 12; i++)
        {
            paint.StrokeWidth = i % 3 == 0 ? 13 : 9;
            canvas.DrawLine(0, -size * 0.37f, 0, -size * (i % 3 == 0 ? 0.28f : 0.34f), paint);
            canvas.RotateDegrees(30);
        }
        if (hand is not { } hour) return bitmap;
        canvas.RotateDegrees(hour * 30);
        paint.StrokeWidth = 15;
        canvas.DrawLine(0, size * 0.06f, 0, -size * 0.20f, paint);
        using var tip = new SKPathBuilder();
        tip.AddPoly([new(-18, -36), new(0, -64), new(18, -36)], true);
        using var spade = tip.Detach();
        canvas.DrawPath(spade, paint);
        return bitmap;
    }
}
