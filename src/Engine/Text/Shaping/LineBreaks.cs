namespace Harborside.Engine;

/// <summary>Finds the letters before which a line may begin.</summary>
internal static class LineBreaks
{
    // Belongs to the word before it, though a space is between them.
    private const char ThaiRepetitionMark = '\u0E46';

    public static void Find(ReadOnlySpan<char> text, Span<bool> mayBegin)
    {
        mayBegin.Clear();
        for (var index = 1; index < text.Length; index++)
        {
            var before = text[index - 1];
            if (before == ' ')
                mayBegin[index] = text[index] is not (' ' or ThaiRepetitionMark);
            else if (before is '-' or '\u2013' or '\u2014')
                mayBegin[index] = index > 1 && char.IsLetter(text[index - 2]) && char.IsLetter(text[index]);
            else if (IsWrittenWithoutSpaces(before))
                index = FindInPhrase(text, index - 1, mayBegin);
        }
    }

    private static int FindInPhrase(ReadOnlySpan<char> text, int start, Span<bool> mayBegin)
    {
        var end = start + 1;
        while (end < text.Length && IsWrittenWithoutSpaces(text[end]))
            end++;
        if (!DictionaryBreaks.TryFind(text[start..end], mayBegin[start..end]))
            GuessSyllables(text[start..end], mayBegin[start..end]);
        return end;
    }

    /// <summary>Whether a letter is Thai, Lao, Burmese, Khmer, Chinese or Japanese.</summary>
    private static bool IsWrittenWithoutSpaces(char letter) => letter is (>= '\u0E00' and <= '\u0EFF') or (>= '\u1000' and <= '\u109F')
        or (>= '\u1780' and <= '\u17FF') or (>= '\u2E80' and <= '\u9FFF') or (>= '\uF900' and <= '\uFAFF') or (>= '\uFF00' and <= '\uFFEF');

    /// <summary>
    /// Used without a dictionary. In Thai, five vowels are written before their consonant, so a syllable begins with them. In Chinese and
    /// Japanese, a line may begin with almost every letter.
    /// </summary>
    private static void GuessSyllables(ReadOnlySpan<char> phrase, Span<bool> mayBegin)
    {
        for (var index = 1; index < phrase.Length; index++)
            mayBegin[index] = phrase[index] is >= '\u0E40' and <= '\u0E44' || phrase[index] >= '\u2E80';
    }
}
