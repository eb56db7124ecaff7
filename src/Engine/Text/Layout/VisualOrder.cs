namespace Harborside.Engine;

/// <summary>Positions the pieces of a line from left to right. Runs that are read from right to left are reversed.</summary>
internal static class VisualOrder
{
    public static void Place(Span<TextPiece> pieces, float left, float size, bool isRightToLeft)
    {
        var highest = 0;
        foreach (ref var piece in pieces)
            highest = Math.Max(highest, piece.Level);
        if (highest == 0)
        {
            foreach (ref var piece in pieces)
                PlaceNext(ref piece, ref left, size);
            return;
        }

        Span<int> order = pieces.Length <= 256 ? stackalloc int[pieces.Length] : new int[pieces.Length];
        Span<byte> levels = pieces.Length <= 256 ? stackalloc byte[pieces.Length] : new byte[pieces.Length];
        for (var index = 0; index < order.Length; index++)
            (order[index], levels[index]) = (index, pieces[index].Level);

        // Spaces at the end of a line don't count for its alignment, so they are placed beyond its end: to the left of it if the text is
        // read from the right.
        for (var index = pieces.Length - 1; index >= 0 && (pieces[index].IsSpace || pieces[index].IsLineEnd); index--)
        {
            levels[index] = isRightToLeft ? (byte)1 : (byte)0;
            if (isRightToLeft)
                left -= pieces[index].Width * pieces[index].SizeIn(size);
        }
        for (var level = highest; level > 0; level--)
            ReverseRuns(levels, order, level);
        foreach (var index in order)
            PlaceNext(ref pieces[index], ref left, size);
    }

    private static void PlaceNext(ref TextPiece piece, ref float x, float size)
    {
        piece.X = x;
        x += piece.Width * piece.SizeIn(size);
    }

    private static void ReverseRuns(ReadOnlySpan<byte> levels, Span<int> order, int level)
    {
        for (var start = 0; start < order.Length; start++)
        {
            var end = start;
            while (end < order.Length && levels[order[end]] >= level)
                end++;
            order[start..end].Reverse();
            start = end;
        }
    }
}
