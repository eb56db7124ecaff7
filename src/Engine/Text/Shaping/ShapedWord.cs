namespace Harborside.Engine;

/// <summary>A drawn sign. Measures are shares of the text's size.</summary>
/// <param name="Letter">The letter of the word that it stands for, or the first of several.</param>
internal readonly record struct Glyph(ushort Id, int Letter, float Advance, float X, float Y);

/// <summary>The glyphs of a word from left to right, whatever its reading direction.</summary>
internal sealed class ShapedWord(Glyph[] glyphs)
{
    public static readonly ShapedWord Empty = new([]);

    public Glyph[] Glyphs { get; } = glyphs;

    public float Width { get; } = glyphs.Sum(glyph => glyph.Advance);
}
