using System.Numerics;

namespace Harborside.Engine;

/// <summary>Adds all letters of a text to its mesh once: as shadow, as outline or as the letters themselves.</summary>
internal readonly struct TextLayer(TextMesh mesh, GlyphAtlas atlas, float pixelsPerUnit)
{
    private const float CapitalHeight = 0.711f;

    // Larger letters are positioned at whole pixels, like shadows and emoji. The largest are drawn into the atlas at this size, and then
    // enlarged.
    private const float MaxSizeWithPhases = 32;
    private const float MaxPaintedSize = 300;

    public required GlyphShape Shape { get; init; }

    /// <summary>As a fraction of the font size.</summary>
    public Vector2 Offset { get; init; }

    /// <summary>The colour at the height of capital letters.</summary>
    public required Colour CapitalColour { get; init; }

    public required Colour BaselineColour { get; init; }

    public bool IsBackground { get; init; }

    public void Add(TextLayout layout)
    {
        foreach (ref readonly var line in layout.Lines)
        {
            foreach (ref readonly var piece in layout.Text.Pieces[line.FirstPiece..line.EndPiece])
            {
                if (piece.IsSpace || piece.IsLineEnd || (IsBackground && piece.Face.HasPictures))
                    continue;
                var size = piece.SizeIn(layout.FontSize);
                AddPiece(piece, new Vector2(piece.X, line.Baseline) + (Offset * size), size, layout.Text.Sources[piece.WordStart..]);
            }
        }
    }

    private void AddPiece(in TextPiece piece, Vector2 pen, float size, ReadOnlySpan<int> characters)
    {
        // Rounded to half a pixel, so that resizing the window doesn't fill the atlas with new sizes.
        var painted = Math.Clamp(MathF.Round(size * pixelsPerUnit * 2) / 2, 1, MaxPaintedSize);
        var scale = size / painted;
        var phases = painted > MaxSizeWithPhases || Shape.Blur > 0 || piece.Face.HasPictures ? 1 : GlyphSet.SubpixelPositions;
        var set = atlas.GetSet(piece.Face, painted, Shape);
        var (top, foot) = ColoursOf(piece);

        foreach (ref readonly var glyph in piece.Glyphs)
        {
            var position = (int)MathF.Round((pen.X + (glyph.X * size)) * pixelsPerUnit * phases);
            var phase = position & (phases - 1);
            ref readonly var picture = ref set.Get(glyph.Id, phase);
            if (picture.Texture != null)
            {
                var left = ((position - phase) / phases / pixelsPerUnit) + (picture.Left * scale);
                var upper = (MathF.Round((pen.Y + (glyph.Y * size)) * pixelsPerUnit) / pixelsPerUnit) + (picture.Top * scale);
                var lower = upper - (picture.Height * scale);
                var area = new Rect(left, lower, picture.Width * scale, upper - lower);
                var isPlain = top == foot;
                var upperColour = isPlain ? top : Colour.Lerp(foot, top, (upper - pen.Y) / (CapitalHeight * size));
                var lowerColour = isPlain ? top : Colour.Lerp(foot, top, (lower - pen.Y) / (CapitalHeight * size));
                mesh.AddQuad(characters[glyph.Letter], picture, area, upperColour.ToRgba(), lowerColour.ToRgba(), !IsBackground);
            }
            pen.X += glyph.Advance * size;
        }
    }

    private (Colour Top, Colour Foot) ColoursOf(in TextPiece piece)
    {
        if (piece.Face.HasPictures)
            return (Colour.White.WithAlpha(CapitalColour.A), Colour.White.WithAlpha(CapitalColour.A));
        if (!IsBackground && piece.Style.Colour is { } colour)
            return (colour.WithAlpha(colour.A * CapitalColour.A), colour.WithAlpha(colour.A * CapitalColour.A));
        return (CapitalColour, BaselineColour);
    }
}
