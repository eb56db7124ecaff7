using SkiaSharp;

namespace Harborside.Engine;

/// <summary>The upper left corner of a box. All lengths are pixels.</summary>
/// <param name="Stroke">The width of a line inside the edge; 0 fills the box.</param>
internal readonly record struct CornerShape(float Radius, float Stroke, float Blur)
{
    /// <summary>The size of the picture where neighbours need more than this corner.</summary>
    public int Room { get; init; }

    /// <summary>Paints the outside of the corner in place of the inside.</summary>
    public bool IsInverted { get; init; }

    /// <summary>How much of the picture lies outside of the box.</summary>
    public int Margin => 1 + (int)MathF.Ceiling(3 * Blur);

    /// <summary>The width and height of the picture. At its right and lower edges nothing changes any more.</summary>
    public int Size => Math.Max(Room, Margin + Math.Max(1, (int)MathF.Ceiling(MathF.Max(Radius, Stroke) + (3 * Blur))));

    public GlyphPicture Paint(GlyphAtlas atlas)
    {
        // Glyphs lie on all sides of it, and they read a little beyond their own edges.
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

        // The other corners of the box lie far outside of the picture.
        var edge = Margin + (Stroke / 2);
        var length = (3 * Size) + (12 * Blur);
        var radius = Math.Max(0, Radius - (Stroke / 2));
        canvas.DrawRoundRect(SKRect.Create(edge, edge, length, length), radius, radius, paint);
    }
}
