using System.Text.Json.Serialization;

namespace Harborside.Studio.Sound;

/// <summary>
/// A part of a score: instrument, position in the mix (decibels relative to the lead, pan and reverb in percent) and style of playing.
/// </summary>
public sealed record Part(string Name, string Instrument, bool Melodic)
{
    public double Level { get; init; }
    public double Pan { get; init; }
    public double Room { get; init; } = 20;
    /// <summary>For pads and strings: the part is played twice, this far to the left and to the right.</summary>
    public double Width { get; init; }
    /// <summary>Number of the note around which chords and bass notes are placed.</summary>
    public int Centre { get; init; } = 60;
    /// <summary>Number of octaves by which notes sound higher than written.</summary>
    public int Octave { get; init; }
    /// <summary>In milliseconds: delay between the strings of a strummed chord.</summary>
    public double Strum { get; init; }
    /// <summary>In milliseconds: delay after the beat. It is negative for instruments with a slow attack.</summary>
    public double Late { get; init; }
}

/// <summary>
/// A note with its start and length in beats, from the beginning of the piece. A rolled note is repeated quickly while it lasts.
/// </summary>
public readonly record struct Note(double Start, double Length, int Pitch, double Strength, bool Slurred, bool Rolled)
{
    public double End => Start + Length;

    /// <summary>Returns for how many beats the note sounds within a section.</summary>
    public double Overlap(double start, double length) => Math.Min(End, start + length) - Math.Max(Start, start);
}

public readonly record struct Harmony(double Start, Chord Chord);

public sealed record Score(string Title, double Tempo, int Meter, double Swing, double Breath, double Loudness)
{
    public List<Part> Parts { get; } = [];
    public List<Harmony> Harmonies { get; } = [];
    public Dictionary<string, List<Note>> Notes { get; } = [];
    public int Bars { get; set; }

    /// <summary>The notes of all melodic parts.</summary>
    [JsonIgnore]
    public IEnumerable<Note> Melody => Parts.Where(part => part.Melodic).SelectMany(part => Notes[part.Name]);

    public double Beats => Bars * Meter;
    public double Seconds => Beats * 60 / Tempo;

    public Chord ChordAt(double beat) => Harmonies.Last(harmony => harmony.Start <= beat + 0.001).Chord;

    public Chord ChordAfter(double beat) => Harmonies.Find(harmony => harmony.Start > beat + 0.001).Chord ?? ChordAt(beat);
}
