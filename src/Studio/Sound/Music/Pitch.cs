namespace Harborside.Studio.Sound;

/// <summary>Converts between names and numbers of notes: c4 is 60, as in MIDI.</summary>
public static class Pitch
{
    /// <summary>A cent (a hundredth of a semitone) as a relative change of frequency.</summary>
    public const double Cent = 0.00057779;

    private static readonly string[] Names = ["c", "c#", "d", "eb", "e", "f", "f#", "g", "ab", "a", "bb", "b"];

    public static double ToFrequency(int pitch) => 440 * Math.Pow(2, (pitch - 69) / 12.0);

    public static string Name(int pitch) => Names[pitch % 12] + (pitch / 12 - 1);

    /// <summary>Returns whether two notes are dissonant: a semitone apart, with or without octaves between them.</summary>
    public static bool Rub(int one, int other) => Math.Abs(one - other) is 1 or 13 or 25;

    /// <summary>Parses "c4", "f#5" or "bb3". Returns null if the word isn't a note.</summary>
    public static int? Read(string word)
    {
        if (word.Length < 2 || !char.IsDigit(word[^1])) return null;
        return ReadClass(word[..^1]) + 12 * (word[^1] - '0' + 1);
    }

    /// <summary>Parses the name of a note without its octave: 0 for c up to 11 for b (cb is -1, because cb4 is lower than c4).</summary>
    public static int? ReadClass(string name)
    {
        var letter = name.Length is 1 or 2 && char.IsLetter(name[0]) ? "c d ef g a b".IndexOf(char.ToLowerInvariant(name[0])) : -1;
        if (letter < 0) return null;
        return name.Length == 1 ? letter : name[1] switch { '#' => letter + 1, 'b' => letter - 1, _ => null };
    }
}
