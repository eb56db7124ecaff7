using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;

namespace Harborside.Engine;

/// <summary>
/// A text as shaped words, in the order in which it is read. It doesn't depend on the font size or the available width, so it stays the
/// same when these change.
/// </summary>
internal sealed class ShapedText
{
    private readonly StyledText _text = new();
    private readonly List<char> _source = [];
    private readonly List<byte> _levels = [];
    private readonly List<bool> _mayBeginLine = [];
    private readonly List<TextPiece> _pieces = [];
    private (Font?, FontWeight, bool HasMarkup, bool IsRightToLeft) _settings;

    public Span<TextPiece> Pieces => CollectionsMarshal.AsSpan(_pieces);

    public int SourceLength => _source.Count;

    /// <summary>The visible letters, without markup.</summary>
    public ReadOnlySpan<char> Letters => _text.Letters;

    /// <summary>The index of each letter in the source.</summary>
    public ReadOnlySpan<int> Sources => _text.Sources;

    /// <summary>Whether the text contains letters of other scripts, which need higher lines.</summary>
    public bool IsTall { get; private set; }

    public void Shape(ReadOnlySpan<char> source, in TextFormat format)
    {
        var settings = (format.Font, format.Weight, format.HasMarkup, format.IsRightToLeft);
        if (settings == _settings && source.SequenceEqual(CollectionsMarshal.AsSpan(_source)))
            return;
        _settings = settings;
        _source.Clear();
        _source.AddRange(source);

        _text.Read(source, format.HasMarkup);
        var letters = _text.Letters;
        CollectionsMarshal.SetCount(_levels, letters.Length);
        CollectionsMarshal.SetCount(_mayBeginLine, letters.Length);

        // Other texts do without the algorithm, because its first use loads ICU, which takes some milliseconds.
        if (format.IsRightToLeft || MayHaveRightToLeft(letters))
            BidiAlgorithm.Resolve(letters, format.IsRightToLeft, CollectionsMarshal.AsSpan(_levels));
        else
            CollectionsMarshal.AsSpan(_levels).Clear();
        LineBreaks.Find(letters, CollectionsMarshal.AsSpan(_mayBeginLine));

        _pieces.Clear();
        IsTall = false;
        lock (Font.Gate)
        {
            for (var start = 0; start < letters.Length; start += _pieces[^1].Length)
                AddWord(start, format);
        }
    }

    /// <summary>Splits a piece after as many letters as fit into a width. Returns false if there is nothing to split.</summary>
    public bool Split(int index, float width, bool mustTakeOne)
    {
        var piece = _pieces[index];
        var (count, taken) = (0, 0f);
        while (count < piece.GlyphCount)
        {
            // All glyphs of one letter stay together.
            var next = count;
            var more = 0f;
            do
                more += GlyphInReadingOrder(piece, next++).Advance;
            while (next < piece.GlyphCount && GlyphInReadingOrder(piece, next).Letter == GlyphInReadingOrder(piece, count).Letter);
            if (taken + more > width && !(mustTakeOne && count == 0))
                break;
            (count, taken) = (next, taken + more);
        }
        if (count == 0 || count == piece.GlyphCount)
            return false;

        var length = piece.WordStart + GlyphInReadingOrder(piece, count).Letter - piece.Start;
        var (first, rest) = (piece, piece);
        first.GlyphCount = count;
        first.Length = length;
        first.Width = taken;
        rest.GlyphCount = piece.GlyphCount - count;
        rest.Length = piece.Length - length;
        rest.Width = piece.Width - taken;
        (rest.Start, rest.MayBeginLine) = (piece.Start + length, false);
        if (piece.IsRightToLeft)
            first.FirstGlyph += rest.GlyphCount;
        else
            rest.FirstGlyph += count;
        _pieces[index] = first;
        _pieces.Insert(index + 1, rest);
        return true;
    }

    /// <summary>Removes the letters that don't fit, and adds "…".</summary>
    public void Shorten(float size, float room, in TextFormat format)
    {
        var face = format.Font.GetFace(format.Weight, false);
        ShapedWord dots;
        lock (Font.Gate)
            dots = face.Shape("…", false);
        room -= dots.Width * size;

        var end = 0;
        for (; end < _pieces.Count && _pieces[end].Width * _pieces[end].SizeIn(size) <= room; end++)
            room -= _pieces[end].Width * _pieces[end].SizeIn(size);
        if (end < _pieces.Count && Split(end, room / _pieces[end].SizeIn(size), mustTakeOne: false))
            end++;
        while (end > 0 && _pieces[end - 1].IsSpace)
            end--;

        var start = _pieces[end].Start;
        _pieces.RemoveRange(end, _pieces.Count - end);
        _pieces.Add(PieceOf(dots, face, start, 0, default, format.IsRightToLeft ? (byte)1 : (byte)0));
        _settings = default;
    }

    /// <summary>Surrogates count, because some of them belong to scripts that are read from right to left.</summary>
    private static bool MayHaveRightToLeft(ReadOnlySpan<char> letters)
    {
        foreach (var letter in letters)
        {
            if (letter is (>= '\u0590' and <= '\u08FF') or (>= '\uD800' and <= '\uFEFC'))
                return true;
        }
        return false;
    }

    private static Glyph GlyphInReadingOrder(in TextPiece piece, int index) =>
        piece.Glyphs[piece.IsRightToLeft ? piece.GlyphCount - 1 - index : index];

    private void AddWord(int start, in TextFormat format)
    {
        var letters = _text.Letters;
        var style = _text.Styles[_text.LetterStyles[start]];
        var weight = style.IsBold ? Bolder(format.Weight) : format.Weight;
        var ownFace = format.Font.GetFace(weight, style.IsItalic);
        var face = FaceOf(ownFace, letters, start, ownFace);

        var end = start + 1;
        if (!StandsAlone(letters[start]))
        {
            while (end < letters.Length && !_mayBeginLine[end] && !StandsAlone(letters[end]) && _levels[end] == _levels[start]
                && _text.LetterStyles[end] == _text.LetterStyles[start] && FaceOf(ownFace, letters, end, face) == face)
                end++;
        }

        var isLineEnd = letters[start] == '\n';
        var word = isLineEnd ? ShapedWord.Empty : face.Shape(letters[start..end], (_levels[start] & 1) != 0);
        IsTall |= face.IsFallback && char.IsLetter(letters[start]);
        _pieces.Add(PieceOf(word, face, start, end - start, style, _levels[start]) with
        {
            IsSpace = letters[start] == ' ',
            IsLineEnd = isLineEnd,
            MayBeginLine = _mayBeginLine[start],
        });
    }

    private static TextPiece PieceOf(ShapedWord word, FontFace face, int start, int length, LetterStyle style, byte level) => new()
    {
        Word = word,
        Face = face,
        GlyphCount = word.Glyphs.Length,
        Start = start,
        Length = length,
        WordStart = start,
        Width = word.Width,
        Style = style,
        Level = level,
    };

    private static FontWeight Bolder(FontWeight weight) => weight == FontWeight.Regular ? FontWeight.Bold : FontWeight.Black;

    /// <summary>
    /// Whether a letter is a word by itself. Digits are, so that a changing number needs no new shaping and its digits don't move.
    /// </summary>
    private static bool StandsAlone(char letter) => letter is ' ' or '\n' || char.IsDigit(letter);

    /// <summary>Returns the font for a letter. Marks and joiners use that of the letter before.</summary>
    private static FontFace FaceOf(FontFace ownFace, ReadOnlySpan<char> letters, int index, FontFace faceBefore)
    {
        if (char.IsAscii(letters[index]))
            return ownFace;
        if (char.IsLowSurrogate(letters[index]) || Rune.DecodeFromUtf16(letters[index..], out var letter, out _) != 0)
            return faceBefore;
        var belongsToLast = FontFace.IsInvisible(letter) || letter.Value is >= 0x1F3FB and <= 0x1F3FF
            || (Rune.GetUnicodeCategory(letter) is UnicodeCategory.NonSpacingMark && faceBefore.Contains(letter));
        return belongsToLast ? faceBefore : ownFace.GetFaceFor(letter);
    }
}
