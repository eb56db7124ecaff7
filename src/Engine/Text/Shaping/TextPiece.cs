namespace Harborside.Engine;

/// <summary>A word, or a part of one, on one line and in one style.</summary>
internal struct TextPiece
{
    public ShapedWord Word;
    public FontFace Face;

    /// <summary>The glyphs of the word that belong to this piece.</summary>
    public int FirstGlyph, GlyphCount;

    /// <summary>The range of the piece's letters in the text, and the index of the letter with which the whole word begins.</summary>
    public int Start, Length, WordStart;

    /// <summary>As a fraction of the font size.</summary>
    public float Width;

    public LetterStyle Style;
    public byte Level;
    public bool IsSpace, IsLineEnd, MayBeginLine;

    /// <summary>The left edge of the piece; set when the lines are arranged.</summary>
    public float X;

    public readonly bool IsRightToLeft => (Level & 1) != 0;

    public readonly ReadOnlySpan<Glyph> Glyphs => Word.Glyphs.AsSpan(FirstGlyph, GlyphCount);

    public readonly float SizeIn(float textSize) => Style.Size > 0 ? Style.Size : textSize;
}
