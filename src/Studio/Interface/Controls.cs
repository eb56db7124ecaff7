/*
 * Paints the controls of the interface on a Skia canvas by stacking rounded rectangles from back
 * to front. Button, RoundButton and the plus of Counter go through Plate; the rest combine the
 * helpers Fill, Gradient, Rim, Shadow and Grown at the end of the class. No state is kept between
 * calls, and methods that move or clip the canvas restore it before they return. ControlCatalogue
 * renders some of these controls into pictures that can be stretched.
 */
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>
/// ControlCatalogue makes a button, a bar and a card for each value and puts the lower-case name
/// into the picture's key, so renaming a value renames its pictures.
/// </summary>
public enum Tone { Green, Red, Blue, Gray, Gold, Purple }

/// <summary>Buttons, panels, ribbons, bars and counters. All are built of the same layers: shadow, rim, lip, face, gloss.</summary>
public static class Controls
{
    /// <summary>
    /// Purple is served by the last arm, so a newly added tone looks purple until it gets an arm of
    /// its own.
    /// </summary>
    public static SKColor Of(Tone tone) => Tint.Of(tone switch
    {
        Tone.Green => 0x62C52Eu,
        Tone.Red => 0xF04B3Eu,
        Tone.Blue => 0x2FA0EEu,
        Tone.Gray => 0x9AA6B8u,
        Tone.Gold => 0xFFB41Au,
        _ => 0x9A62E8u,
    });

    /// <summary>
    /// The lip is 11% of the height but at most 7: a button 40 high gets 4.4, one 76 high would get
    /// 8.36 and is held at 7.
    /// </summary>
    public static void Button(this SKCanvas canvas, SKRect box, Tone tone, float radius = 16) =>
        canvas.Plate(box, Of(tone), radius, lip: Math.Min(7, box.Height * 0.11f));

    /// <summary>
    /// The point (x, y) is the middle of the button. A badge of 0 means none; any other number is
    /// written out.
    /// </summary>
    public static void RoundButton(this SKCanvas canvas, float x, float y, float radius, Tone tone, SKBitmap icon, int badge = 0)
    {
        // A square with sides of twice the radius and corners of the full radius comes out as a
        // circle.
        canvas.Plate(new(x - radius, y - radius, x + radius, y + radius), Of(tone), radius, lip: radius * 0.13f);
        // The icon is raised by about half the lip, which centres it on the face rather than on
        // the whole button.
        canvas.Picture(icon, x, y - radius * 0.06f, radius * 1.42f);
        if (badge == 0) return;
        // The badge is a circle too, 0.72 of the radius wide. With radius 50 it is 36 wide and its
        // middle lies 37 right of and 35 above the button's. The label is set lower than that
        // middle because y is where its letters stand.
        canvas.Plate(new(x + radius * 0.38f, y - radius * 1.06f, x + radius * 1.10f, y - radius * 0.34f), Of(Tone.Red), radius * 0.36f,
            lip: 2);
        canvas.Label(badge.ToString(), x + radius * 0.74f, y - radius * 0.54f, radius * 0.46f, SKColors.White);
    }

    /// <summary>The common body of everything that can be pressed.</summary>
    public static void Plate(this SKCanvas canvas, SKRect box, SKColor colour, float radius, float lip)
    {
        // The layers must keep this order, as each covers most of the one before: shadow, dark rim
        // 2.5 outside the box, lip, face, light edge, gloss.
        canvas.Shadow(box, radius, 6, 0.35f);
        canvas.Fill(Grown(box, 2.5f), radius + 2.5f, Tint.Deep(colour, 0.62f));
        canvas.Fill(box, radius, Tint.Deep(colour, 0.26f));
        // The face stops short of the bottom by the lip, so a strip of the darker fill stays
        // visible and gives the plate its thickness.
        var face = new SKRect(box.Left, box.Top, box.Right, box.Bottom - lip);
        canvas.Gradient(face, radius, Tint.Light(colour, 0.30f), colour);
        // A stroke lies half on either side of its outline; drawing the box in by 1.2, half of
        // 2.4, keeps it within the face.
        canvas.Rim(Grown(face, -1.2f), radius - 1.2f, 2.4f, Tint.Light(colour, 0.72f), Tint.Light(colour, 0.05f));
        canvas.Save();
        // The gloss stays 4 inside the face. The radius is held at 1 or more, since a small radius
        // less 4 could be negative.
        canvas.ClipRoundRect(new SKRoundRect(Grown(face, -4), Math.Max(1, radius - 4)), antialias: true);
        // The gloss begins a full face height above the face, so only its lower end is seen. Its
        // opacity is about 0.30 at the face's top edge and falls to 0.12 at 46% of the height,
        // where it stops.
        canvas.Gradient(new(face.Left, face.Top - face.Height, face.Right, face.Top + face.Height * 0.46f),
            Math.Min(radius, face.Height * 0.3f), Tint.Of(0xFFFFFF, 0.70f), Tint.Of(0xFFFFFF, 0.12f));
        canvas.Restore();
    }

    /// <summary>A counter: dark glass, the icon over its left end, the value, and perhaps a plus.</summary>
    public static void Counter(this SKCanvas canvas, float x, float y, float width, SKBitmap icon, string value, SKBitmap? plus = null)
    {
        // The height is fixed; x is the left end of the box and y its middle. The icon is 62 wide
        // around x + 8, so it juts out 23 to the left, and the caller must leave room for that.
        const float height = 38;
        var box = new SKRect(x, y - height / 2, x + width, y + height / 2);
        canvas.Shadow(box, height / 2, 4, 0.30f);
        canvas.Fill(Grown(box, 2), height / 2 + 2, Tint.Of(0xFFFFFF, 0.85f));
        canvas.Gradient(box, height / 2, Tint.Of(0x173A66), Tint.Of(0x2C62A0));
        canvas.Picture(icon, x + 8, y - 1, 62);
        // The value ends here and grows to the left. With a plus, whose plate begins 36 from the
        // right end, 46 leaves a gap of 10.
        var right = box.Right - (plus is null ? 18 : 46);
        canvas.Label(value, right, y + 8.5f, 24, SKColors.White, SKTextAlign.Right);
        if (plus is null) return;
        canvas.Plate(new(box.Right - 36, y - 17, box.Right - 2, y + 17), Of(Tone.Green), 12, 3);
        canvas.Picture(plus, box.Right - 19, y - 1.5f, 22);
    }

    /// <summary>
    /// Takes part as a share from 0 to 1 and uses it unchecked, so the caller has to keep it in
    /// that range.
    /// </summary>
    public static void Progress(this SKCanvas canvas, SKRect box, float part, Tone tone)
    {
        var radius = box.Height / 2;
        canvas.Fill(Grown(box, 2), radius + 2, Tint.Of(0xFFFFFF, 0.85f));
        canvas.Gradient(box, radius, Tint.Of(0x173A66), Tint.Of(0x2C62A0));
        // The filling keeps 3 from the box on all sides, and part applies to the width inside: a
        // box 100 wide at 0.5 gets (100 - 6) * 0.5 = 47.
        var full = new SKRect(box.Left + 3, box.Top + 3, box.Left + 3 + (box.Width - 6) * part, box.Bottom - 3);
        var colour = Of(tone);
        canvas.Gradient(full, radius - 3, Tint.Light(colour, 0.35f), Tint.Deep(colour, 0.06f));
        canvas.Fill(new(full.Left + 6, full.Top + 3, full.Right - 6, full.Top + full.Height * 0.40f), full.Height * 0.18f,
            Tint.Of(0xFFFFFF, 0.50f));
    }

    /// <summary>The window of a popup: a thick white frame around a pale sheet.</summary>
    public static void Panel(this SKCanvas canvas, SKRect box, float radius = 34, float frame = 13)
    {
        canvas.Shadow(box, radius, frame * 1.6f, 0.50f);
        // A thin dark line is left around the frame, 3.9 wide with the default frame of 13.
        canvas.Fill(Grown(box, frame * 0.3f), radius + frame * 0.3f, Tint.Of(0x1F4E86));
        canvas.Gradient(box, radius, Tint.Of(0xFFFFFF), Tint.Of(0xBFDDF3));
        var sheet = Grown(box, -frame);
        // The sheet grown by 0.16 of the frame equals the box drawn in by 0.84 of it. Its radius
        // shrinks by the same amount, which keeps the corners concentric.
        canvas.Fill(Grown(sheet, frame * 0.16f), radius - frame * 0.84f, Tint.Of(0x8DB9DC));
        // The sheet's radius is what the frame leaves over, 34 - 13 = 21 by default, so radius
        // should exceed frame.
        canvas.Gradient(sheet, radius - frame, Tint.Of(0xFFF8E6), Tint.Of(0xFCE9C6));
    }

    /// <summary>A collector's card; the tone tells how rare it is: gray, blue, purple, gold.</summary>
    public static void Card(this SKCanvas canvas, SKRect box, Tone rarity, string title)
    {
        const float radius = 24, header = 56;
        var colour = Of(rarity);
        canvas.Shadow(box, radius, 8, 0.35f);
        canvas.Fill(Grown(box, 3), radius + 3, Tint.Deep(colour, 0.58f));
        canvas.Gradient(box, radius, Tint.Light(colour, 0.22f), colour);
        // The window leaves 56 at the top for the title and 8 on the other sides.
        var window = new SKRect(box.Left + 8, box.Top + header, box.Right - 8, box.Bottom - 8);
        canvas.Save();
        // The clip rounds the window's corners for the backdrop, rays and glow, which is why the
        // gradient below has radius 0.
        canvas.ClipRoundRect(new SKRoundRect(window, radius - 8), antialias: true);
        canvas.Gradient(window, 0, Tint.Light(colour, 0.42f), Tint.Light(colour, 0.86f));
        canvas.Rays(window.MidX, window.MidY, window.Height, Tint.Of(0xFFFFFF, 0.30f));
        using var glow = new SKPaint { Shader = SKShader.CreateRadialGradient(new(window.MidX, window.MidY), window.Width * 0.62f,
            [Tint.Of(0xFFFFFF, 0.85f), Tint.Of(0xFFFFFF, 0)], SKShaderTileMode.Clamp) };
        canvas.DrawRect(window, glow);
        canvas.Restore();
        // Painted after Restore, so that the clip can't cut the line. The inset of 1 is half its
        // width, and the radius falls by 8 + 1 to match.
        canvas.Rim(Grown(window, -1), radius - 9, 2, Tint.Deep(colour, 0.25f), Tint.Of(0xFFFFFF, 0.8f));
        canvas.Label(title, box.MidX, box.Top + 39, 31, SKColors.White, outline: Tint.Deep(colour, 0.62f));
    }

    /// <summary>
    /// Draws 12 wedges around (x, y). Each step is 30 degrees, half of it wedge and half gap; the
    /// 0.3 turns the fan, so the first wedge runs from 9 to 24 degrees.
    /// </summary>
    public static void Rays(this SKCanvas canvas, float x, float y, float length, SKColor colour)
    {
        const int count = 12;
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        using var fan = new SKPathBuilder();
        for (var i = 0; i < count; i++)
        {
            fan.MoveTo(x, y);
            foreach (var edge in new[] { 0f, 0.5f })
                fan.LineTo(x + MathF.Cos((i + 0.3f + edge) * MathF.Tau / count) * length,
                    y + MathF.Sin((i + 0.3f + edge) * MathF.Tau / count) * length);
            fan.Close();
        }
        // All wedges form one path and are filled at once.
        using var path = fan.Detach();
        canvas.DrawPath(path, paint);
    }

    /// <summary>A sunk field on a panel for a row of text.</summary>
    public static void Field(this SKCanvas canvas, SKRect box, float radius = 16)
    {
        // Three fills, each leaving an edge of the last in view, make the field look sunk: 2.5 of
        // dark at the top, then a light line that is 0.5 wide at the top and 1.5 at the bottom and
        // sides.
        canvas.Fill(box, radius, Tint.Of(0xE3C795));
        canvas.Fill(new(box.Left, box.Top + 2.5f, box.Right, box.Bottom), radius, Tint.Of(0xFFFDF6));
        canvas.Gradient(new(box.Left + 1.5f, box.Top + 3, box.Right - 1.5f, box.Bottom - 1.5f), radius - 1.5f, Tint.Of(0xF8E7C3),
            Tint.Of(0xFDF1D8));
    }

    /// <summary>Header band with folded tails, wider than the panel below it.</summary>
    public static void Ribbon(this SKCanvas canvas, SKRect box, Tone tone, string title)
    {
        var colour = Of(tone);
        const float tail = 62, fold = 26, drop = 17;
        // The tails go first, because the band then covers their inner ends. They stick out 62 on
        // each side, so the ribbon takes box.Width + 124 in all.
        foreach (var side in new[] { -1, 1 })
        {
            canvas.Save();
            canvas.Translate(side < 0 ? box.Left : box.Right, box.Top);
            // The scale of -1 mirrors the left side. In both passes x 0 is the band's end and
            // positive x leads outwards, so one outline serves for both tails.
            canvas.Scale(side, 1);
            // The tail starts 26 behind the band's end and hangs 17 lower; its outer edge has a
            // notch 24 deep.
            using var end = SKPath.ParseSvgPathData($"M{-fold} {drop} H{tail} L{tail - 24} {drop + box.Height / 2} L{tail} {drop + box.Height} H{-fold} Z");
            canvas.DrawRelief(end, Tint.Deep(colour, 0.14f), 5, 0.1f);
            // This dark triangle below the band's lower edge joins it to the lowered tail and
            // reads as the fold.
            using var shade = SKPath.ParseSvgPathData($"M0 {box.Height} L{-fold} {box.Height + drop} V{box.Height} Z");
            canvas.DrawRelief(shade, Tint.Deep(colour, 0.55f), 1, 0);
            canvas.Restore();
        }
        canvas.Shadow(box, 10, 7, 0.35f);
        canvas.Fill(Grown(box, 2.5f), 12, Tint.Deep(colour, 0.52f));
        canvas.Gradient(box, 10, Tint.Light(colour, 0.26f), Tint.Deep(colour, 0.05f));
        canvas.Rim(Grown(box, -6), 6, 2, Tint.Light(colour, 0.65f), Tint.Light(colour, 0.35f));
        canvas.Label(title, box.MidX, box.MidY + box.Height * 0.19f, box.Height * 0.56f, SKColors.White, outline: Tint.Deep(colour, 0.66f));
    }

    /// <summary>A speech balloon above a building; its tip is at (x, y).</summary>
    public static void Balloon(this SKCanvas canvas, float x, float y, SKBitmap icon, float size = 58)
    {
        var radius = size / 2;
        // The body's centre lies 1.42 radii above the tip: at size 58 that is about 41.
        var centre = y - radius * 1.42f;
        // The arc's flags 1 1 take the long way round over the top. Invariant formatting keeps the
        // decimal point, as a comma separates numbers in path data.
        using var shape = SKPath.ParseSvgPathData(FormattableString.Invariant(
            $"M{x} {y} L{x - radius * 0.42f} {centre + radius * 0.86f} A{radius} {radius} 0 1 1 {x + radius * 0.42f} {centre + radius * 0.86f} Z"));
        using var shadow = new SKPaint { Color = Tint.Of(0x101840, 0.38f), IsAntialias = true,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3) };
        // Fill and stroke together reach 2 beyond the shape; the face covers the rest, so a rim 2
        // wide remains.
        using var rim = new SKPaint { Color = Tint.Of(0x2C5A94), IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeWidth = 4,
            StrokeJoin = SKStrokeJoin.Round };
        canvas.Save();
        // Only the shadow is shifted; Restore comes before the rim and the face.
        canvas.Translate(1.5f, 4);
        canvas.DrawPath(shape, shadow);
        canvas.Restore();
        canvas.DrawPath(shape, rim);
        using var face = new SKPaint { IsAntialias = true, Shader = SKShader.CreateLinearGradient(new(0, centre - radius), new(0, y),
            [SKColors.White, Tint.Of(0xCFE4F6)], SKShaderTileMode.Clamp) };
        canvas.DrawPath(shape, face);
        canvas.Picture(icon, x, centre, size * 0.80f);
    }

    public static void Picture(this SKCanvas canvas, SKBitmap picture, float x, float y, float size)
    {
        using var image = SKImage.FromBitmap(picture);
        // The longer side becomes size and the other keeps its proportion, centred on (x, y): 128
        // by 64 at size 62 is drawn 62 by 31.
        var scale = size / Math.Max(picture.Width, picture.Height);
        float width = picture.Width * scale, height = picture.Height * scale;
        canvas.DrawImage(image, new SKRect(x - width / 2, y - height / 2, x + width / 2, y + height / 2),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }

    /// <summary>
    /// A negative value shrinks the box. For concentric corners the radius has to change by the
    /// same amount, as in Plate.
    /// </summary>
    public static SKRect Grown(SKRect box, float by) => new(box.Left - by, box.Top - by, box.Right + by, box.Bottom + by);

    public static void Fill(this SKCanvas canvas, SKRect box, float radius, SKColor colour)
    {
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        canvas.DrawRoundRect(box, radius, radius, paint);
    }

    public static void Gradient(this SKCanvas canvas, SKRect box, float radius, SKColor top, SKColor bottom)
    {
        // The colours run from the box's top to its bottom, so x doesn't matter and stays 0.
        using var paint = new SKPaint { IsAntialias = true, Shader = SKShader.CreateLinearGradient(new(0, box.Top), new(0, box.Bottom),
            [top, bottom], SKShaderTileMode.Clamp) };
        canvas.DrawRoundRect(box, radius, radius, paint);
    }

    /// <summary>
    /// The line is centred on the box's edge; callers shrink the box by half the width to keep the
    /// line inside.
    /// </summary>
    public static void Rim(this SKCanvas canvas, SKRect box, float radius, float width, SKColor top, SKColor bottom)
    {
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width,
            Shader = SKShader.CreateLinearGradient(new(0, box.Top), new(0, box.Bottom), [top, bottom], SKShaderTileMode.Clamp) };
        canvas.DrawRoundRect(box, radius, radius, paint);
    }

    /// <summary>
    /// Must come before the body, since the shadow isn't cut out beneath it. Depth sets both the
    /// shift and the blur: depth 6 moves it down 4.8 and blurs with sigma 3.6, so it fades out
    /// about 15 below the box.
    /// </summary>
    public static void Shadow(this SKCanvas canvas, SKRect box, float radius, float depth, float alpha)
    {
        using var paint = new SKPaint { Color = Tint.Of(0x0C1638, alpha), IsAntialias = true,
            MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, depth * 0.6f) };
        canvas.DrawRoundRect(new(box.Left, box.Top + depth * 0.8f, box.Right, box.Bottom + depth * 0.8f), radius, radius, paint);
    }
}
