namespace Harborside.Engine;

/// <summary>A word, or a part of one, that stands on one line in one style.</summary>
internal struct TextPiece
{
    public ShapedWord Word;
    public FontFace Face;

    /// <summary>The glyphs of the word that belong to this piece.</summary>
    public int FirstGlyph, GlyphCount;

    /// <summary>The letters of the text that it stands for, and where the word begins among them.</summary>
    public int Start, Length, WordStart;

    /// <summary>As a share of the size.</summary>
    public float Width;

    public LetterStyle Style;
    public byte Level;
    public bool IsSpace, IsLineEnd, MayBeginLine;

    /// <summary>Its left edge, once the lines are arranged.</summary>
    public float X;

    public readonly bool IsRightToLeft => (Level & 1) != 0;

    public readonly ReadOnlySpan<Glyph> Glyphs => Word.Glyphs.AsSpan(FirstGlyph, GlyphCount);

    public readonly float SizeIn(float textSize) => Style.Size > 0 ? Style.Size : textSize;
}
