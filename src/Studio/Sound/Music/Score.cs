using System.Text.Json.Serialization;

namespace Harborside.Studio.Sound;

/// <summary>One player: instrument, place in the mix (dB against the lead, pan and room in percent) and manner of playing.</summary>
public sealed record Part(string Name, string Instrument, bool Melodic)
{
    public double Level { get; init; }
    public double Pan { get; init; }
    public double Room { get; init; } = 20;
    /// <summary>Two takes, this far left and right: for pads and string groups.</summary>
    public double Width { get; init; }
    /// <summary>Where chords and bass notes gather, as a note number.</summary>
    public int Centre { get; init; } = 60;
    /// <summary>Octaves above what is written.</summary>
    public int Octave { get; init; }
    /// <summary>Milliseconds between the strings of a strummed chord.</summary>
    public double Strum { get; init; }
    /// <summary>Milliseconds behind the beat; slow instruments start ahead of it.</summary>
    public double Late { get; init; }
}

/// <summary>Start and length in beats from the beginning of the piece. A rolled note is struck again and again while it lasts.</summary>
public readonly record struct Note(double Start, double Length, int Pitch, double Strength, bool Slurred, bool Rolled)
{
    public double End => Start + Length;

    /// <summary>How many beats the note sounds within a stretch of the piece.</summary>
    public double Overlap(double start, double length) => Math.Min(End, start + length) - Math.Max(Start, start);
}

public readonly record struct Harmony(double Start, Chord Chord);

public sealed record Score(string Title, double Tempo, int Meter, double Swing, double Breath, double Loudness)
{
    public List<Part> Parts { get; } = [];
    public List<Harmony> Harmonies { get; } = [];
    public Dictionary<string, List<Note>> Notes { get; } = [];
    public int Bars { get; set; }

    /// <summary>The notes of all parts that carry a tune.</summary>
    [JsonIgnore]
    public IEnumerable<Note> Melody => Parts.Where(part => part.Melodic).SelectMany(part => Notes[part.Name]);

    public double Beats => Bars * Meter;
    public double Seconds => Beats * 60 / Tempo;

    public Chord ChordAt(double beat) => Harmonies.Last(harmony => harmony.Start <= beat + 0.001).Chord;

    public Chord ChordAfter(double beat) => Harmonies.Find(harmony => harmony.Start > beat + 0.001).Chord ?? ChordAt(beat);
}
