namespace Harborside.Studio.Sound;

/// <summary>A chord, written with its usual symbol, such as Fmaj9, Gm7 or C/E.</summary>
public sealed record Chord(string Symbol, int Root, int Bass, int[] Intervals)
{
    private static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["5"] = [0, 7],
        ["dim"] = [0, 3, 6],
        ["sus"] = [0, 5, 7],
        ["6"] = [0, 4, 7, 9],
        ["m6"] = [0, 3, 7, 9],
        ["7"] = [0, 4, 7, 10],
        ["m7"] = [0, 3, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["m7b5"] = [0, 3, 6, 10],
        ["7sus"] = [0, 5, 7, 10],
        ["add9"] = [0, 4, 7, 14],
        ["69"] = [0, 4, 9, 14],
        ["9"] = [0, 4, 7, 10, 14],
        ["m9"] = [0, 3, 7, 10, 14],
        ["maj9"] = [0, 4, 7, 11, 14],
        ["9sus"] = [0, 5, 7, 10, 14],
        ["13"] = [0, 4, 10, 14, 21],
    };

    public static Chord Read(string symbol)
    {
        var halves = symbol.Split('/');
        var letters = halves[0].Length > 1 && halves[0][1] is '#' or 'b' ? 2 : 1;
        if (Pitch.ReadClass(halves[0][..letters]) is not { } root || !Kinds.TryGetValue(halves[0][letters..], out var intervals))
            throw new FormatException($"'{symbol}' is not a supported chord symbol.");
        var bass = halves.Length > 1 ? Pitch.ReadClass(halves[1]) ?? throw new FormatException($"'{symbol}' has an invalid bass.") : root;
        return new Chord(symbol, (root + 12) % 12, (bass + 12) % 12, intervals);
    }

    public bool Contains(int pitch) => Intervals.Any(interval => (Root + interval) % 12 == pitch % 12);

    /// <summary>
    /// Returns the notes of the chord near a centre, from low to high. Each note is in the octave closest to the centre, so voices move as
    /// little as possible from chord to chord. Chords with more than four notes leave out the root, which the bass plays.
    /// </summary>
    public int[] Voicing(int centre) =>
        [.. Intervals.Skip(Intervals.Length > 4 ? 1 : 0).Select(interval => Nearest(Root + interval, centre)).Distinct().Order()];

    /// <summary>
    /// Returns a bass note in the octave closest to the centre: R is the bass of the symbol, T the third, F the fifth, S the sixth or
    /// seventh, O the octave.
    /// </summary>
    public int BassNote(char step, int centre)
    {
        var root = Nearest(Bass, centre);
        return step switch
        {
            'T' => Tone([3, 4, 5], 7, centre),
            'F' => Tone([6, 7], 7, centre),
            'S' => Tone([9, 10, 11], 9, centre),
            'O' => root < centre ? root + 12 : root - 12,
            _ => root,
        };
    }

    /// <summary>Returns the first of the wanted intervals that the chord contains, or the other one.</summary>
    private int Tone(int[] wanted, int other, int centre) =>
        Nearest(Root + Intervals.Where(wanted.Contains).FirstOrDefault(other), centre);

    private static int Nearest(int tone, int centre) => centre - 6 + ((tone - centre + 6) % 12 + 12) % 12;
}
