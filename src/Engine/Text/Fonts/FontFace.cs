/*
 * Turns words into glyphs with HarfBuzz and measures them as fractions of the font size, so one
 * result serves every size. GetFaceFor chooses the face that has a letter; Shape then looks the
 * word up in this face's caches and calls ShapeUncached on a miss. Nothing here takes a lock,
 * although the caches and the static buffer are changed on use, so callers must hold Font.Gate.
 */
using System.Globalization;
using System.Text;
using HarfBuzzSharp;
using SkiaSharp;
using SkiaSharp.HarfBuzz;
using Buffer = HarfBuzzSharp.Buffer;

namespace Harborside.Engine;

/// <summary>One weight of a font. It converts words to glyphs, and caches them.</summary>
internal sealed class FontFace
{
    private const int MaxWords = 8192;

    /// <summary>
    /// Shared by all faces, so two words can't be shaped at once, even with different faces.
    /// </summary>
    private static readonly Buffer Buffer = new() { ClusterLevel = ClusterLevel.MonotoneCharacters };

    // Without ligatures, every letter has a glyph of its own, which effects and carets need.
    private static readonly Feature[] WithoutLigatures = [new(new Tag('l', 'i', 'g', 'a'), 0), new(new Tag('c', 'l', 'i', 'g'), 0)];

    private readonly HarfBuzzSharp.Font _shaper;
    private readonly float _unit;
    /// <summary>
    /// The requested weight, which the typeface may not reach: 900 requested from a typeface of 700
    /// leaves 200 missing, which GlyphSet makes up with a stroke.
    /// </summary>
    private readonly int _weight;
    private readonly ShapedWord?[] _characters = new ShapedWord?[128];
    private readonly Dictionary<string, ShapedWord> _leftToRight = [];
    private readonly Dictionary<string, ShapedWord> _rightToLeft = [];
    private readonly Dictionary<Rune, FontFace> _substitutes = [];

    public FontFace(SKTypeface typeface, int weight)
    {
        Typeface = typeface;
        _weight = weight;
        using var blob = typeface.OpenStream(out var index).ToHarfBuzzBlob();
        using var face = new Face(blob, index);
        _shaper = new HarfBuzzSharp.Font(face);
        _shaper.SetFunctionsOpenType();
        // The shaper reads the font data by itself, so it needs the typeface's variation axes too;
        // otherwise advances wouldn't match the drawn outlines.
        _shaper.SetVariations([.. typeface.VariationDesignPosition.Select(axis => new Variation { Tag = axis.Axis, Value = axis.Value })]);
        // With this scale, HarfBuzz answers in the font's design units, which _unit turns into
        // fractions: at 2048 units per em, an advance of 1024 becomes 0.5.
        _shaper.SetScale(face.UnitsPerEm, face.UnitsPerEm);
        _unit = 1f / face.UnitsPerEm;
        // The descender is negative below the baseline, hence the changed sign for Descent.
        _shaper.TryGetHorizontalFontExtents(out var extents);
        (Ascent, Descent) = (extents.Ascender * _unit, -extents.Descender * _unit);
        HasPictures = face.HasColorPng || face.HasColorLayers || face.HasColorSvg;
    }

    public SKTypeface Typeface { get; }

    public float Ascent { get; }

    public float Descent { get; }

    /// <summary>Whether the glyphs have colours of their own, like emoji.</summary>
    public bool HasPictures { get; }

    public bool IsFallback { get; init; }

    /// <summary>By how much this face is lighter than the weight for which it is used.</summary>
    public int MissingWeight => Math.Max(0, _weight - Typeface.FontWeight);

    /// <summary>Whether a character only affects others: joiners, direction marks, variation selectors.</summary>
    public static bool IsInvisible(Rune letter) =>
        Rune.GetUnicodeCategory(letter) is UnicodeCategory.Format or UnicodeCategory.Control || letter.Value is >= 0xFE00 and <= 0xFE0F;

    public bool Contains(Rune letter) => _shaper.TryGetNominalGlyph(letter.Value, out _);

    public FontFace GetFaceFor(Rune letter)
    {
        if (letter.IsAscii)
            return this;
        // If no font has the letter, this face is remembered as its own substitute, so a caller
        // that needs certainty must still ask Contains, as Font.CanDraw does.
        if (!_substitutes.TryGetValue(letter, out var face))
            _substitutes[letter] = face = Contains(letter) ? this : SystemFonts.Find(letter, _weight) ?? this;
        return face;
    }

    public ShapedWord Shape(ReadOnlySpan<char> word, bool isRightToLeft)
    {
        if (word.Length == 1 && word[0] < _characters.Length && !isRightToLeft)
            return _characters[word[0]] ??= ShapeUncached(word, false);

        var words = isRightToLeft ? _rightToLeft : _leftToRight;
        // Looks up by span, so that a string is only allocated for a new word.
        if (words.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(word, out var shaped))
            return shaped;
        // Each direction has its own limit and is emptied as a whole when it is reached.
        if (words.Count == MaxWords)
            words.Clear();
        return words[word.ToString()] = ShapeUncached(word, isRightToLeft);
    }

    private ShapedWord ShapeUncached(ReadOnlySpan<char> word, bool isRightToLeft)
    {
        Buffer.ClearContents();
        Buffer.AddUtf16(word);
        Buffer.GuessSegmentProperties();
        Buffer.Direction = isRightToLeft ? Direction.RightToLeft : Direction.LeftToRight;
        // Right-to-left words keep the font's default features, so there one glyph may stand for
        // several letters.
        _shaper.Shape(Buffer, isRightToLeft ? [] : WithoutLigatures);

        var infos = Buffer.GetGlyphInfoSpan();
        var positions = Buffer.GetGlyphPositionSpan();
        var glyphs = new List<Glyph>(infos.Length);
        for (var index = 0; index < infos.Length; index++)
        {
            var id = (ushort)infos[index].Codepoint;
            // The UTF-16 index in the word where the glyph's cluster starts: a letter, an emoji of
            // two units and another letter give 0, 1 and 3.
            var letter = (int)infos[index].Cluster;
            var position = positions[index];
            // A letter that no font contains is drawn as a box, a missing emoji not at all.
            if (id != 0 || !char.IsSurrogate(word[letter]))
                glyphs.Add(new Glyph(id, letter, position.XAdvance * _unit, position.XOffset * _unit, position.YOffset * _unit));
        }
        return new ShapedWord([.. glyphs]);
    }
}
