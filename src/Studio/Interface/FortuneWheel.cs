/*
 * Paints the rim, hub, pointer and two lamps of a prize wheel as separate transparent pictures.
 * Works pairs each painter with a name and a canvas size, and Part wraps them into a FlatPicture.
 * The painters use fixed coordinates that fit those sizes, so the two must change together. Disc
 * and Ring build the round outlines, which the caller owns and disposes of.
 */
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// The parts of the wheel of fortune that don't turn, so that their light stays the same. The game draws the turning face.
/// </summary>
public sealed class FortuneWheel : ICatalogue
{
    /// <summary>
    /// Middle is half the rim picture's 940. Rim leaves 30 around the wheel, which gives the shadow
    /// room.
    /// </summary>
    private const float Rim = 440, Face = 392, Middle = 470;

    /// <summary>
    /// The hub is drawn around (100, 100) and the lamps around (28, 28), the middles of their
    /// canvases. The pointer's origin has x 65, which is its axis of symmetry.
    /// </summary>
    public IEnumerable<IStudioWork> Works =>
    [
        Part("wheel-rim", 940, 940, PaintRim),
        Part("wheel-hub", 200, 200, PaintHub),
        Part("wheel-pointer", 130, 190, PaintPointer) with { Origin = new(65, 40) },
        Part("wheel-lamp", 56, 56, canvas => PaintLamp(canvas, 0xFFFBE0, 0xFFF6B0)),
        Part("wheel-lamp-red", 56, 56, canvas => PaintLamp(canvas, 0xFF6A4A, 0xFF7A4A)),
    ];

    private static FlatPicture Part(string name, int width, int height, Action<SKCanvas> paint) =>
        new(Category.Interface, name, width, height, paint) { PixelsPerUnit = 1 };

    private static void PaintRim(SKCanvas canvas)
    {
        // The shadow is a ring from 400 to 440, moved down by 10. As a full disc it would darken
        // the opening where the turning face shows.
        using (var shadow = new SKPaint { Color = Tint.Of(0x140A48, 0.5f), IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 40 })
        {
            shadow.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 10);
            canvas.DrawCircle(Middle, Middle + 10, Rim - 20, shadow);
        }
        using var edge = Ring(Rim, Face + 2);
        canvas.DrawRelief(edge, Tint.Of(0xC86A10), 12, 0.4f);
        // The gold ring leaves 6 of the darker one visible outside and 2 inside.
        using var gold = Ring(Rim - 6, Face + 4);
        canvas.DrawRelief(gold, Tint.Of(0xFFBE26), 22, 0.8f);
        // This soft line runs from 384 to 396, across the face's edge at 392, and so shades the
        // rim of whatever lies in the opening.
        using var inner = new SKPaint { Color = Tint.Of(0x3A1E08, 0.34f), IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 12 };
        inner.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5);
        canvas.DrawCircle(Middle, Middle, Face - 2, inner);
    }

    private static void PaintHub(SKCanvas canvas)
    {
        using var edge = Disc(100, 100, 84);
        canvas.DrawRelief(edge, Tint.Of(0xC86A10), 8, 0.4f);
        using var gold = Disc(100, 100, 78);
        canvas.DrawRelief(gold, Tint.Of(0xFFC22E), 22, 0.9f);
        // Icons.Star paints in a square of 100 units, so this moves its middle from (50, 50) to
        // (100, 100), the hub's own.
        canvas.Translate(50, 50);
        Icons.Star(canvas);
    }

    private static void PaintPointer(SKCanvas canvas)
    {
        using var shape = SKPath.ParseSvgPathData("M19 32 Q65 6 111 32 L74 144 Q65 158 56 144 Z");
        // The stroke adds 4.5 of dark edge around the red shape painted over it.
        using var dark = new SKPaint { Color = Tint.Of(0x6A1420), IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeWidth = 9 };
        dark.StrokeJoin = SKStrokeJoin.Round;
        canvas.DrawPath(shape, dark);
        canvas.DrawRelief(shape, Tint.Of(0xF4483C), 16, 0.8f);
    }

    private static void PaintLamp(SKCanvas canvas, uint glass, uint light)
    {
        // The glow is wider than the glass, 14 against 11, and is blurred, so it shines out around
        // the lamp.
        using var glow = new SKPaint { Color = Tint.Of(light, 0.8f), IsAntialias = true, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7) };
        canvas.DrawCircle(28, 28, 14, glow);
        using var lamp = Disc(28, 28, 11);
        canvas.DrawRelief(lamp, Tint.Of(glass), 6, 0.9f);
    }

    private static SKPath Disc(float x, float y, float radius)
    {
        using var circle = new SKPathBuilder();
        circle.AddCircle(x, y, radius);
        return circle.Detach();
    }

    /// <summary>
    /// The circles run in opposite directions, so under the winding rule the inner one cancels the
    /// outer and leaves a hole. With equal directions the ring would be a filled disc.
    /// </summary>
    private static SKPath Ring(float outer, float inner)
    {
        using var ring = new SKPathBuilder();
        ring.AddCircle(Middle, Middle, outer, SKPathDirection.Clockwise);
        ring.AddCircle(Middle, Middle, inner, SKPathDirection.CounterClockwise);
        return ring.Detach();
    }
}
