using SkiaSharp;

namespace Harborside.Studio;

/// <summary>The one typeface, in its two weights.</summary>
public static class Fonts
{
    private static readonly SKTypeface BlackFace = Load("Roboto-Black.ttf");
    private static readonly SKTypeface BoldFace = Load("Roboto-Bold.ttf");

    public static SKFont Black(float size) => new(BlackFace, size, scaleX: 1.03f) { Subpixel = true, Edging = SKFontEdging.Antialias };

    public static SKFont Bold(float size) => new(BoldFace, size) { Subpixel = true, Edging = SKFontEdging.Antialias };

    private static SKTypeface Load(string file) => SKTypeface.FromFile(Path.Combine(AppContext.BaseDirectory, "Fonts", file));
}
