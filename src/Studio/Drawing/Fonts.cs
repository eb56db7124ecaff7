/*
 * Loads one typeface from the application's folder and shares it between the fonts, which callers
 * create per size and dispose.
 */
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>The typeface of all text in pictures.</summary>
public static class Fonts
{
    private static readonly SKTypeface BlackFace = SKTypeface.FromFile(Path.Combine(AppContext.BaseDirectory, "Fonts", "Roboto-Black.ttf"));

    public static SKFont Black(float size) => new(BlackFace, size, scaleX: 1.03f) { Subpixel = true, Edging = SKFontEdging.Antialias };
}
