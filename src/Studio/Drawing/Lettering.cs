/*
 * Draws a text three times with one font from Fonts: shadow, then rim, then fill. Each pass covers
 * part of the one before, so their order matters. Widths, blur and offsets are fractions of the
 * font size, which keeps the proportions equal at all sizes.
 */
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Draws text as in the game: white or gold letters with a dark round outline and a soft shadow below.</summary>
public static class Lettering
{
    /// <summary>Draws outlined text for buttons, counters and titles.</summary>
    public static void Label(this SKCanvas canvas, string text, float x, float y, float size, SKColor colour,
        SKTextAlign align = SKTextAlign.Center, SKColor? outline = null)
    {
        using var font = Fonts.Black(size);
        var edge = outline ?? Tint.Of(0x23305A);
        using var round = SKPathEffect.CreateCorner(size * 0.075f);
        using var shadow = new SKPaint
        {
            Color = Tint.Of(0x101840, 0.45f),
            IsAntialias = true,
            Style = SKPaintStyle.StrokeAndFill,
            StrokeWidth = size * 0.17f,
            StrokeJoin = SKStrokeJoin.Round,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, size * 0.05f)
        };
        // Strokes are centred on the glyph's edge, so half their width lies outside: at size 100
        // the rim reaches 9.25 out and the fill 1.1.
        using var rim = new SKPaint
        {
            Color = edge,
            IsAntialias = true,
            Style = SKPaintStyle.StrokeAndFill,
            StrokeWidth = size * 0.185f,
            StrokeJoin = SKStrokeJoin.Round,
            PathEffect = round
        };
        using var fill = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.StrokeAndFill,
            StrokeWidth = size * 0.022f,
            StrokeJoin = SKStrokeJoin.Round,
            PathEffect = round
        };
        // The gradient ends at the baseline: with y = 100 and size 50 it runs from 63 to 100.
        fill.Shader = SKShader.CreateLinearGradient(new(0, y - size * 0.74f), new(0, y),
            [Tint.Light(colour, 0.35f), colour, Tint.Mix(colour, edge, 0.16f)], [0, 0.55f, 1], SKShaderTileMode.Clamp);
        canvas.DrawText(text, x, y + size * 0.10f, align, font, shadow);
        canvas.DrawText(text, x, y + size * 0.035f, align, font, rim);
        canvas.DrawText(text, x, y, align, font, fill);
    }
}
