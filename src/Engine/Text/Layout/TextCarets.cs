/*
 * Maps between character indices in the source text, markup included, and positions in a layout
 * that Arrange has already filled with lines. Public methods first turn a character into a letter,
 * an index into the visible text, then find its line and piece and add up glyph advances to get an
 * x coordinate. FindCharacter goes the other way, by comparing these edges with the point. Nothing
 * is stored here.
 */
using System.Numerics;

namespace Harborside.Engine;

/// <summary>Calculates where an input field draws its caret and selection, and which character was clicked.</summary>
public static class TextCarets
{
    /// <summary>Returns the position before a character, as a rectangle without width.</summary>
    public static Rect GetCaret(this TextLayout layout, int character)
    {
        var letter = ToLetter(layout, character);
        var line = LineOf(layout, letter);
        return new Rect(GetEdge(layout, line, letter), line.Bottom, 0, line.Height);
    }

    /// <summary>Returns the character whose front edge is nearest to a point. New text is inserted there.</summary>
    public static int FindCharacter(this TextLayout layout, Vector2 point)
    {
        // Since y points up, lower rows have smaller bottoms. Points above or below the text end
        // up in the first or last row.
        var row = 0;
        while (row < layout.Lines.Length - 1 && point.Y < layout.Lines[row].Bottom)
            row++;

        var line = layout.Lines[row];
        // The next line's first letter has its caret on that line, so this row stops one letter
        // earlier, for example before its final space or line break.
        var last = row == layout.Lines.Length - 1 ? layout.Text.Sources.Length : FirstLetterOf(layout, row + 1) - 1;
        var (nearest, distance) = (last, float.PositiveInfinity);
        for (var letter = FirstLetterOf(layout, row); letter <= last; letter++)
        {
            var away = MathF.Abs(GetEdge(layout, line, letter) - point.X);
            if (away < distance && !IsInsideSurrogates(layout, letter))
                (nearest, distance) = (letter, away);
        }
        return ToCharacter(layout, nearest);
    }

    /// <summary>Adds the areas of the characters from the first up to, but not including, the second.</summary>
    public static void GetSelection(this TextLayout layout, int from, int to, List<Rect> areas)
    {
        var (first, end) = (ToLetter(layout, from), ToLetter(layout, to));
        foreach (var line in layout.Lines)
        {
            foreach (ref var piece in layout.Text.Pieces[line.FirstPiece..line.EndPiece])
            {
                // Each piece is cut separately, because a range of letters can be split into
                // several areas where reading directions mix.
                var (start, stop) = (Math.Max(first, piece.Start), Math.Min(end, piece.Start + piece.Length));
                if (start >= stop)
                    continue;
                var (a, b) = (GetEdge(piece, start, layout.FontSize), GetEdge(piece, stop, layout.FontSize));
                areas.Add(new Rect(Math.Min(a, b), line.Bottom, Math.Abs(b - a), line.Height));
            }
        }
    }

    /// <summary>
    /// Sources ascends, so a character inside markup gives the next visible letter: with sources 3
    /// and 4, character 0 gives letter 0 and character 5 gives 2, the end.
    /// </summary>
    private static int ToLetter(TextLayout layout, int character)
    {
        var place = layout.Text.Sources.BinarySearch(character);
        return place < 0 ? ~place : place;
    }

    private static int ToCharacter(TextLayout layout, int letter) =>
        letter < layout.Text.Sources.Length ? layout.Text.Sources[letter] : layout.CharacterCount;

    private static TextLine LineOf(TextLayout layout, int letter)
    {
        var index = layout.Lines.Length - 1;
        while (index > 0 && letter < FirstLetterOf(layout, index))
            index--;
        return layout.Lines[index];
    }

    private static int FirstLetterOf(TextLayout layout, int line)
    {
        // After a final line break the last line has no pieces, and starts at the end of the text.
        var piece = layout.Lines[line].FirstPiece;
        return piece < layout.Text.Pieces.Length ? layout.Text.Pieces[piece].Start : layout.Text.Sources.Length;
    }

    private static float GetEdge(TextLayout layout, TextLine line, int letter)
    {
        var pieces = layout.Text.Pieces[line.FirstPiece..line.EndPiece];
        foreach (ref var piece in pieces)
        {
            if (letter < piece.Start + piece.Length)
                return GetEdge(piece, letter, layout.FontSize);
        }
        return pieces.IsEmpty ? line.Left : GetEdge(pieces[^1], letter, layout.FontSize);
    }

    private static float GetEdge(in TextPiece piece, int letter, float textSize)
    {
        // Glyph letters count from WordStart, which stays the same when a piece is split, unlike
        // Start.
        var before = 0f;
        foreach (var glyph in piece.Glyphs)
            before += piece.WordStart + glyph.Letter < letter ? glyph.Advance : 0;
        // Read from the right, a letter's front edge is its right one: width 3 with 1 before it
        // gives 2.
        return piece.X + ((piece.IsRightToLeft ? piece.Width - before : before) * piece.SizeIn(textSize));
    }

    private static bool IsInsideSurrogates(TextLayout layout, int letter) =>
        letter > 0 && letter < layout.Text.Letters.Length && char.IsLowSurrogate(layout.Text.Letters[letter]);
}
