namespace Harborside.Engine;

/// <summary>Breaks a text into lines, with as many words on each as fit.</summary>
internal static class LineBreaker
{
    // Rounding errors must not break a text for which exactly its own width is available.
    private const float Tolerance = 0.01f;

    public static void Break(ShapedText text, float size, float room, List<TextLine> lines)
    {
        lines.Clear();
        var first = 0;
        var lastChance = 0;
        var width = 0f;
        for (var index = 0; index < text.Pieces.Length; index++)
        {
            ref var piece = ref text.Pieces[index];
            if (piece.MayBeginLine)
                lastChance = index;
            if (piece.IsLineEnd)
            {
                lines.Add(Measure(text, size, first, index + 1));
                first = index + 1;
                lastChance = index + 1;
                width = 0;
                continue;
            }

            var pieceSize = piece.SizeIn(size);
            if (width + (piece.Width * pieceSize) <= room + Tolerance || piece.IsSpace)
            {
                width += piece.Width * pieceSize;
                continue;
            }

            // A word that is wider than a whole line is broken at the end of the line.
            var next = lastChance > first ? lastChance
                : text.Split(index, (room - width) / pieceSize, mustTakeOne: index == first) ? index + 1
                : Math.Max(index, first + 1);
            lines.Add(Measure(text, size, first, next));
            first = next;
            lastChance = next;
            width = 0;
            index = next - 1;
        }
        lines.Add(Measure(text, size, first, text.Pieces.Length));
    }

    /// <summary>Breaks a text into lines of similar width: finds the smallest width that doesn't need more lines.</summary>
    public static void BreakEvenly(ShapedText text, float size, float room, List<TextLine> lines)
    {
        Break(text, size, room, lines);
        var count = lines.Count;
        if (count == 1)
            return;
        var (tooNarrow, enough) = (room / 2, room);
        while (enough - tooNarrow > size / 4)
        {
            var middle = (tooNarrow + enough) / 2;
            Break(text, size, middle, lines);
            if (lines.Count > count || HasCutWord(text, lines))
                tooNarrow = middle;
            else
                enough = middle;
        }
        Break(text, size, enough, lines);
    }

    /// <summary>Whether a word was broken because it was too wide for its line.</summary>
    public static bool HasCutWord(ShapedText text, List<TextLine> lines)
    {
        for (var index = 1; index < lines.Count; index++)
        {
            var first = lines[index].FirstPiece;
            if (first < text.Pieces.Length && !text.Pieces[first].MayBeginLine && !text.Pieces[first - 1].IsLineEnd)
                return true;
        }
        return false;
    }

    private static TextLine Measure(ShapedText text, float size, int first, int end)
    {
        var pieces = text.Pieces[first..end];
        var width = 0f;
        var widthWithSpaces = 0f;
        var largest = 0f;
        foreach (ref var piece in pieces)
        {
            var pieceSize = piece.SizeIn(size);
            widthWithSpaces += piece.Width * pieceSize;
            largest = Math.Max(largest, pieceSize);
            if (!piece.IsSpace && !piece.IsLineEnd)
                width = widthWithSpaces;
        }
        return new TextLine(first, end, width, largest > 0 ? largest : size);
    }
}
