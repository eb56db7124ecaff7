namespace Harborside.Studio.Sound;

/// <summary>A note as it is played: start and length in seconds, pitch and strength.</summary>
public readonly record struct PlayedNote(double Start, double Seconds, int Pitch, double Strength, bool Slurred);

/// <summary>
/// Plays a part like a musician: strong beats are louder, phrases get louder towards their middle, high notes are emphasised, off-beats
/// swing, and timing and loudness vary slightly.
/// </summary>
public sealed class Performer(Score score, Part part, Random random)
{
    private const double Unevenness = 0.05, Looseness = 0.0045, PhraseBars = 4;

    public IEnumerable<PlayedNote> Play()
    {
        double drift = 0;
        foreach (var chord in score.Notes[part.Name].GroupBy(note => note.Start))
        {
            drift = 0.7 * drift + Looseness * Noise.Bell(random);
            Note[] notes = OnBeat(chord.Key) ? [.. chord] : [.. chord.Reverse()];
            for (var i = 0; i < notes.Length; i++)
            {
                var late = (part.Late + i * part.Strum) / 1000 + drift;
                double start = Seconds(Swung(notes[i].Start)), end = Seconds(Swung(notes[i].End));
                var played = new PlayedNote(
                    start + late, Math.Max(0.04, end - start), notes[i].Pitch, Strength(notes[i], i), notes[i].Slurred);
                foreach (var stroke in notes[i].Rolled ? Roll(played) : [played])
                    yield return stroke;
            }
        }
    }

    /// <summary>Returns a roll: fast repeated notes that start softly and get louder.</summary>
    private IEnumerable<PlayedNote> Roll(PlayedNote note)
    {
        var strokes = Math.Max(2, (int)(note.Seconds / 0.078));
        var between = note.Seconds / strokes;
        for (var i = 0; i < strokes; i++)
        {
            var force = note.Strength * (0.5 + 0.4 * i / strokes) * (1 + Unevenness * Noise.Bell(random));
            yield return note with { Start = note.Start + i * between, Seconds = between, Strength = force };
        }
    }

    private double Strength(Note note, int order)
    {
        double beat = note.Start % score.Meter, throughPhrase = note.Start / score.Meter % PhraseBars / PhraseBars;
        var weight = beat < 0.01 ? 1.06 : OnBeat(beat) ? 1 : 0.92;
        var phrase = part.Melodic ? 0.93 + 0.1 * Math.Sin(Math.PI * throughPhrase) + 0.004 * (note.Pitch - 72) : 1;
        var strum = part.Strum > 0 ? (OnBeat(beat) ? 1 : 0.85) * (1 - 0.05 * order) : 1;
        return Math.Clamp(note.Strength * weight * phrase * strum * (1 + Unevenness * Noise.Bell(random)), 0.05, 1.1);
    }

    private static bool OnBeat(double beat) => Math.Abs(beat - Math.Round(beat)) < 0.01;

    /// <summary>Delays the middle of each beat, and adjusts the times around it.</summary>
    private double Swung(double beat)
    {
        double whole = Math.Floor(beat + 1e-6), rest = beat - whole, middle = 0.5 + score.Swing / 2;
        return whole + (rest < 0.5 ? rest * middle / 0.5 : middle + (rest - 0.5) * (1 - middle) / 0.5);
    }

    /// <summary>Converts beats to seconds. The tempo varies equally for all parts: slower where phrases meet, faster between.</summary>
    private double Seconds(double beat) =>
        beat * 60 / score.Tempo + score.Breath / 1000 * Math.Sin(2 * Math.PI * beat / (score.Meter * PhraseBars));
}
