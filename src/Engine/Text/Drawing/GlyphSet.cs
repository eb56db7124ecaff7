using System.Runtime.InteropServices;
using SkiaSharp;

namespace Harborside.Engine;

/// <summary>Draws the glyphs of one font, size and shape, and remembers their positions.</summary>
internal sealed class GlyphSet(GlyphAtlas atlas, FontFace face, float size, GlyphShape shape)
{
    /// <summary>
    /// The number of positions between two pixels at which small letters are drawn, to keep the distances between them even.
    /// </summary>
    public const int SubpixelPositions = 4;

    // By how much each unit of missing font weight thickens the letters, as a fraction of their size.
    private const float StrokePerWeight = 0.00006f;
    private const int Gutter = 1;

    private readonly Dictionary<int, GlyphPicture> _pictures = [];

    /// <param name="phase">By how many quarters of a pixel the glyph is shifted to the right.</param>
    public ref readonly GlyphPicture Get(ushort glyph, int phase)
    {
        ref var picture = ref CollectionsMarshal.GetValueRefOrAddDefault(_pictures, (glyph * SubpixelPositions) + phase, out var exists);
        if (!exists)
            picture = face.HasPictures ? PaintPicture(glyph) : PaintShape(glyph, phase / (float)SubpixelPositions);
        return ref picture;
    }

    private GlyphPicture PaintShape(ushort glyph, float shift)
    {
        using var font = new SKFont(face.Typeface, size);
        using var path = font.GetGlyphPath(glyph);
        if (path == null || path.IsEmpty)
            return default;

        var stroke = size * (shape.Stroke + (face.MissingWeight * StrokePerWeight));
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
        if (stroke > 0)
            (paint.Style, paint.StrokeWidth) = (SKPaintStyle.StrokeAndFill, stroke * 2);
        if (shape.Corner > 0)
            paint.PathEffect = SKPathEffect.CreateCorner(size * shape.Corner);
        if (shape.Blur > 0)
            paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, size * shape.Blur);

        var bounds = path.TightBounds;
        bounds.Offset(shift, 0);
        bounds.Inflate(new SKSize(stroke + (3 * size * shape.Blur), stroke + (3 * size * shape.Blur)));
        return Paint(bounds, canvas =>
        {
            canvas.Translate(shift, 0);
            canvas.DrawPath(path, paint);
        });
    }

    private GlyphPicture PaintPicture(ushort glyph)
    {
        using var font = new SKFont(face.Typeface, size);
        ReadOnlySpan<ushort> glyphs = [glyph];
        Span<SKRect> bounds = stackalloc SKRect[1];
        font.GetGlyphWidths(glyphs, [], bounds);
        if (bounds[0].IsEmpty)
            return default;
        using var text = SKTextBlob.Create(MemoryMarshal.AsBytes(glyphs), SKTextEncoding.GlyphId, font);
        return Paint(bounds[0], canvas => canvas.DrawText(text, 0, 0, new SKPaint()));
    }

    private GlyphPicture Paint(SKRect bounds, Action<SKCanvas> paint)
    {
        var area = SKRectI.Ceiling(bounds, outwards: true);
        area.Inflate(Gutter, Gutter);
        if (area.Width > GlyphPage.Width || area.Height > GlyphPage.Height)
            return default;
        return atlas.Paint(area, paint, face.HasPictures);
    }
}
