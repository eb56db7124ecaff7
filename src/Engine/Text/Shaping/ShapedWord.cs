namespace Harborside.Engine;

/// <summary>A drawn character of a font. Lengths are fractions of the font size.</summary>
/// <param name="Letter">The index of the glyph's letter in the word, or of the first one if it stands for several.</param>
internal readonly record struct Glyph(ushort Id, int Letter, float Advance, float X, float Y);

/// <summary>The glyphs of a word, always from left to right.</summary>
internal sealed class ShapedWord(Glyph[] glyphs)
{
    public static readonly ShapedWord Empty = new([]);

    public Glyph[] Glyphs { get; } = glyphs;

    public float Width { get; } = glyphs.Sum(glyph => glyph.Advance);
}
