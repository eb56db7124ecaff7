namespace Harborside.Studio.Sound;

/// <summary>Names and numbers of notes: c4 is 60, as everywhere.</summary>
public static class Pitch
{
    /// <summary>A cent, the hundredth part of a semitone, as a small change of frequency.</summary>
    public const double Cent = 0.00057779;

    private static readonly string[] Names = ["c", "c#", "d", "eb", "e", "f", "f#", "g", "ab", "a", "bb", "b"];

    public static double ToFrequency(int pitch) => 440 * Math.Pow(2, (pitch - 69) / 12.0);

    public static string Name(int pitch) => Names[pitch % 12] + (pitch / 12 - 1);

    /// <summary>Whether two tones, sounding together for a while, rub: a semitone apart, with or without octaves between.</summary>
    public static bool Rub(int one, int other) => Math.Abs(one - other) is 1 or 13 or 25;

    /// <summary>Reads "c4", "f#5" or "bb3"; null when the word is no note.</summary>
    public static int? Read(string word)
    {
        if (word.Length < 2 || !char.IsDigit(word[^1])) return null;
        return ReadClass(word[..^1]) + 12 * (word[^1] - '0' + 1);
    }

    /// <summary>Reads a note name without octave: 0 for c up to 11 for b (cb is -1, so that cb4 lies below c4).</summary>
    public static int? ReadClass(string name)
    {
        var letter = name.Length is 1 or 2 && char.IsLetter(name[0]) ? "c d ef g a b".IndexOf(char.ToLowerInvariant(name[0])) : -1;
        if (letter < 0) return null;
        return name.Length == 1 ? letter : name[1] switch { '#' => letter + 1, 'b' => letter - 1, _ => null };
    }
}
