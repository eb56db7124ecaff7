/*
 * Paints the logo in layers from back to front: two crescents of water, then the letters with
 * their shadow, rims, gradient and edge lights. Works hands Paint to the picture; Paint gets its
 * paths from Wave and Bent and passes them to Outline, Shine and Facet, which draw them. Water and
 * letters follow the same parabola, y = Baseline + Bend * x * x with x measured from Middle, so a
 * change of Bend moves both.
 */
using SkiaSharp;

namespace Harborside.Studio;

/// <summary>Logo with the name of the game: golden letters on an arch of water, in front of a lighthouse.</summary>
public sealed class Logo : ICatalogue
{
    private const int Width = 1300, Height = 460;
    /// <summary>
    /// Canvas y grows downwards, so a positive Bend lowers the ends: 610 from the middle by 0.00019
    /// * 610 * 610 = 71 pixels.
    /// </summary>
    private const float Middle = Width / 2f, Baseline = 252, Bend = 0.00019f;

    public IEnumerable<IStudioWork> Works => [new FlatPicture(Category.Interface, "ui-logo", Width, Height, Paint)];

    private static void Paint(SKCanvas canvas)
    {
        using var deep = Wave(610, 132, 17, 0);
        using var front = Wave(596, 92, 15, 2.1f);
        Outline(canvas, deep, Tint.Of(0x14306A), 30);
        Shine(canvas, deep, 0x2AA6E2, 0x1567B8, Baseline, Baseline + 190);
        Shine(canvas, front, 0x8AEBE4, 0x27B4DE, Baseline, Baseline + 150);

        using var font = Fonts.Black(216);
        using var letters = Bent("Harborside", font);
        canvas.Save();
        canvas.Translate(0, 13);
        Outline(canvas, letters, Tint.Of(0x0E2350), 46);
        canvas.Restore();
        // Half of a stroke lies outside the letters: 46 reaches out 23 pixels and 20 reaches 10,
        // so 13 pixels of blue stay visible around the white. The wider one has to come first.
        Outline(canvas, letters, Tint.Of(0x1B3F86), 46);
        Outline(canvas, letters, SKColors.White, 20);
        Shine(canvas, letters, 0xFFE45C, 0xFF8A14, Baseline - 180, Baseline + 28);
        Facet(canvas, letters, 9, Tint.Of(0xFFF7C4, 0.95f));
        Facet(canvas, letters, -11, Tint.Of(0xE0600A, 0.75f));
    }

    /// <summary>Returns a crescent of water along the arch, with waves at its lower edge.</summary>
    private static SKPath Wave(float reach, float depth, float swell, float phase)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(Middle - reach, Baseline + (Bend * reach * reach));
        for (var x = -reach; x <= reach; x += 6)
            path.LineTo(Middle + x, Baseline + (Bend * x * x) - (30 * (1 - (x * x / (reach * reach)))));
        // The way back starts exactly at the right tip, which the first loop can miss: steps of 6
        // from -610 end at 608.
        for (var x = reach; x >= -reach; x -= 6)
        {
            // Falls from 1 in the middle to 0 at the tips, so that depth and waves vanish there
            // and both edges meet.
            var room = 1 - (x * x / (reach * reach));
            path.LineTo(Middle + x, Baseline + (Bend * x * x) + (depth * MathF.Sqrt(room)) + (swell * room * MathF.Sin((x / 47) + phase)));
        }
        path.Close();
        return path.Detach();
    }

    /// <summary>Returns text on an arch, with rotated letters.</summary>
    private static SKPath Bent(string text, SKFont font)
    {
        using var whole = new SKPathBuilder();
        var x = Middle - (font.MeasureText(text) / 2);
        foreach (var letter in text.Select(letter => $"{letter}"))
        {
            var width = font.MeasureText(letter);
            var from = x + (width / 2) - Middle;
            using var path = font.GetTextPath(letter);
            // Centres the letter on the origin first, so that the rotation turns it about the
            // middle of its baseline; the move to its place must come last.
            path.Transform(SKMatrix.CreateTranslation(-width / 2, 0));
            // The slope of the parabola serves as the angle in radians, which is close enough
            // while it is small: 400 from the middle it is 0.152, or 8.7 degrees.
            path.Transform(SKMatrix.CreateRotation(2 * Bend * from));
            path.Transform(SKMatrix.CreateTranslation(x + (width / 2), Baseline + (Bend * from * from)));
            whole.AddPath(path);
            x += width;
        }

        // Removes overlaps between the strokes of the font.
        using var crossed = whole.Detach();
        return crossed.Simplify()!;
    }

    /// <summary>Fills the part of a shape that a moved copy of it doesn't cover: light at upper edges, shade at lower ones.</summary>
    private static void Facet(SKCanvas canvas, SKPath shape, float move, SKColor colour)
    {
        using var moved = new SKPath(shape);
        moved.Transform(SKMatrix.CreateTranslation(0, move));
        using var facet = shape.Op(moved, SKPathOp.Difference);
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        canvas.DrawPath(facet, paint);
    }

    private static void Shine(SKCanvas canvas, SKPath path, uint top, uint bottom, float from, float to)
    {
        using var paint = new SKPaint { IsAntialias = true };
        paint.Shader = SKShader.CreateLinearGradient(new(0, from), new(0, to), [Tint.Of(top), Tint.Of(bottom)], SKShaderTileMode.Clamp);
        canvas.DrawPath(path, paint);
    }

    private static void Outline(SKCanvas canvas, SKPath path, SKColor colour, float width)
    {
        using var paint = new SKPaint { Color = colour, IsAntialias = true, StrokeWidth = width, StrokeJoin = SKStrokeJoin.Round };
        paint.Style = SKPaintStyle.StrokeAndFill;
        canvas.DrawPath(path, paint);
    }
}
