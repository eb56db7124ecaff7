using SkiaSharp;

namespace Harborside.Engine;

/// <summary>The upper left corner of a box, drawn as a picture. All lengths are in pixels.</summary>
/// <param name="Stroke">The width of a line inside the edge; 0 fills the box.</param>
internal readonly record struct CornerShape(float Radius, float Stroke, float Blur)
{
    /// <summary>The minimum size of the picture, because neighbouring corners need pictures of the same size.</summary>
    public int MinSize { get; init; }

    /// <summary>Whether the outside of the corner is drawn instead of the inside.</summary>
    public bool IsInverted { get; init; }

    /// <summary>The width of the picture's part outside of the box.</summary>
    public int Margin => 1 + (int)MathF.Ceiling(3 * Blur);

    /// <summary>Width and height of the picture, which ends where the edges of the box don't change any more.</summary>
    public int Size => Math.Max(MinSize, Margin + Math.Max(1, (int)MathF.Ceiling(MathF.Max(Radius, Stroke) + (3 * Blur))));

    public GlyphPicture Paint(GlyphAtlas atlas)
    {
        // One more pixel on each side, because neighbouring glyphs in the atlas are read a little beyond their own edges.
        var picture = atlas.Paint(new SKRectI(-1, -1, Size + 1, Size + 1), Paint);
        return picture with { X = picture.X + 1, Y = picture.Y + 1 };
    }

    private void Paint(SKCanvas canvas)
    {
        canvas.ClipRect(SKRect.Create(Size, Size));
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
        if (Blur > 0)
            paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Blur);
        if (Stroke > 0)
            (paint.Style, paint.StrokeWidth) = (SKPaintStyle.Stroke, Stroke);
        if (IsInverted)
            paint.BlendMode = SKBlendMode.DstOut;
        canvas.Clear(IsInverted ? SKColors.White : SKColors.Empty);

        // The box is so large that its other corners are far outside of the picture.
        var edge = Margin + (Stroke / 2);
        var length = (3 * Size) + (12 * Blur);
        var radius = Math.Max(0, Radius - (Stroke / 2));
        canvas.DrawRoundRect(SKRect.Create(edge, edge, length, length), radius, radius, paint);
    }
}
