using System.Text;

namespace Harborside.Engine;

/// <summary>
/// The Unicode bidirectional algorithm without explicit embeddings. It gives every letter a level: even levels are read from left to right,
/// odd ones from right to left. A higher level is a run inside a lower one.
/// </summary>
internal static class BidiAlgorithm
{
    public static void Resolve(ReadOnlySpan<char> text, bool isRightToLeft, Span<byte> levels)
    {
        if (!isRightToLeft && !HasRightToLeft(text))
        {
            levels.Clear();
            return;
        }
        while (!text.IsEmpty)
        {
            var end = text.IndexOf('\n');
            var length = end < 0 ? text.Length : end + 1;
            ResolveParagraph(text[..length], isRightToLeft, levels[..length]);
            text = text[length..];
            levels = levels[length..];
        }
    }

    /// <summary>
    /// Whether a text may contain letters that are read from right to left. Surrogates count, because some of them belong to such scripts.
    /// </summary>
    private static bool HasRightToLeft(ReadOnlySpan<char> text)
    {
        foreach (var letter in text)
        {
            if (letter is (>= '\u0590' and <= '\u08FF') or '\u200F' or (>= '\uD802' and <= '\uD83A') or (>= '\uFB1D' and <= '\uFEFC'))
                return true;
        }
        return false;
    }

    private static void ResolveParagraph(ReadOnlySpan<char> text, bool isRightToLeft, Span<byte> levels)
    {
        Span<BidiClass> kinds = text.Length <= 512 ? stackalloc BidiClass[text.Length] : new BidiClass[text.Length];
        var paragraph = isRightToLeft ? BidiClass.Right : BidiClass.Left;
        Classify(text, kinds, paragraph);
        ResolveSeparators(kinds);
        ResolveStrongKinds(kinds, paragraph);
        ResolveBrackets(text, kinds, paragraph);
        ResolveNeutrals(kinds, paragraph);
        for (var index = 0; index < kinds.Length; index++)
        {
            levels[index] = kinds[index] switch
            {
                BidiClass.Left => (byte)(isRightToLeft ? 2 : 0),
                BidiClass.Right => 1,
                _ => 2,
            };
        }
    }

    /// <summary>Marks get the kind of the letter before. Digits after Arabic letters become Arabic digits.</summary>
    private static void Classify(ReadOnlySpan<char> text, Span<BidiClass> kinds, BidiClass paragraph)
    {
        var (last, lastStrong) = (paragraph, paragraph);
        for (var index = 0; index < text.Length; index++)
        {
            var isLetter = !char.IsLowSurrogate(text[index]) & Rune.DecodeFromUtf16(text[index..], out var letter, out _) == 0;
            var kind = isLetter ? BidiClasses.Of(letter) : BidiClass.Mark;
            if (kind == BidiClass.Mark)
                kind = last;
            if (kind == BidiClass.Digit && lastStrong == BidiClass.Arabic)
                kind = BidiClass.ArabicDigit;
            if (kind <= BidiClass.Arabic)
                lastStrong = kind;
            kinds[index] = last = kind;
        }
    }

    /// <summary>A separator inside a number belongs to it, and so does a unit next to one. Elsewhere they are neutral.</summary>
    private static void ResolveSeparators(Span<BidiClass> kinds)
    {
        for (var index = 0; index < kinds.Length; index++)
        {
            var before = index > 0 ? kinds[index - 1] : BidiClass.Neutral;
            if (kinds[index] is BidiClass.Sign or BidiClass.Separator)
            {
                var after = index + 1 < kinds.Length ? kinds[index + 1] : BidiClass.Neutral;
                var mayStandInside = before == BidiClass.Digit
                    || (before == BidiClass.ArabicDigit && kinds[index] == BidiClass.Separator);
                kinds[index] = mayStandInside && before == after ? before : BidiClass.Neutral;
            }
            else if (kinds[index] == BidiClass.Unit)
            {
                var end = index + 1;
                while (end < kinds.Length && kinds[end] == BidiClass.Unit)
                    end++;
                var isAtNumber = before == BidiClass.Digit || (end < kinds.Length && kinds[end] == BidiClass.Digit);
                kinds[index..end].Fill(isAtNumber ? BidiClass.Digit : BidiClass.Neutral);
            }
        }
    }

    private static void ResolveStrongKinds(Span<BidiClass> kinds, BidiClass paragraph)
    {
        var last = paragraph;
        foreach (ref var kind in kinds)
        {
            if (kind == BidiClass.Arabic)
                kind = BidiClass.Right;
            if (kind == BidiClass.Digit && last == BidiClass.Left)
                kind = BidiClass.Left;
            if (kind is BidiClass.Left or BidiClass.Right)
                last = kind;
        }
    }

    /// <summary>Both brackets of a pair get the same direction, which depends on their content.</summary>
    private static void ResolveBrackets(ReadOnlySpan<char> text, Span<BidiClass> kinds, BidiClass paragraph)
    {
        for (var start = 0; start < text.Length; start++)
        {
            var bracket = text[start] switch { '(' => ')', '[' => ']', _ => '\0' };
            if (bracket == 0 || kinds[start] != BidiClass.Neutral || FindClosing(text, start, bracket) is not (> 0 and var end))
                continue;
            var inside = kinds[(start + 1)..end];
            if (DirectionOf(inside, paragraph) is { } kind)
                kinds[start] = kinds[end] = kind;
            else if (DirectionOf(inside, paragraph == BidiClass.Left ? BidiClass.Right : BidiClass.Left) is { } other)
                kinds[start] = kinds[end] = LastDirection(kinds[..start], paragraph) == other ? other : paragraph;
        }
    }

    private static int FindClosing(ReadOnlySpan<char> text, int start, char bracket)
    {
        var depth = 0;
        for (var index = start; index < text.Length; index++)
        {
            depth += text[index] == text[start] ? 1 : text[index] == bracket ? -1 : 0;
            if (depth == 0)
                return index;
        }
        return -1;
    }

    private static BidiClass? DirectionOf(ReadOnlySpan<BidiClass> kinds, BidiClass wanted)
    {
        foreach (var kind in kinds)
        {
            if (AsDirection(kind) == wanted)
                return wanted;
        }
        return null;
    }

    private static BidiClass LastDirection(ReadOnlySpan<BidiClass> kinds, BidiClass paragraph)
    {
        for (var index = kinds.Length - 1; index >= 0; index--)
        {
            if (kinds[index] != BidiClass.Neutral)
                return AsDirection(kinds[index]);
        }
        return paragraph;
    }

    /// <summary>Neutral characters between two of the same direction get this direction, and all others that of the paragraph.</summary>
    private static void ResolveNeutrals(Span<BidiClass> kinds, BidiClass paragraph)
    {
        for (var start = 0; start < kinds.Length; start++)
        {
            if (kinds[start] != BidiClass.Neutral)
                continue;
            var end = start;
            while (end < kinds.Length && kinds[end] == BidiClass.Neutral)
                end++;
            var before = start == 0 ? paragraph : AsDirection(kinds[start - 1]);
            var after = end == kinds.Length ? paragraph : AsDirection(kinds[end]);
            kinds[start..end].Fill(before == after ? before : paragraph);
        }
    }

    private static BidiClass AsDirection(BidiClass kind) =>
        kind is BidiClass.Digit or BidiClass.ArabicDigit ? BidiClass.Right : kind;
}
