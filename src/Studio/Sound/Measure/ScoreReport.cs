namespace Harborside.Studio.Sound;

/// <summary>Table of properties of scores: density, dissonances, range of the melody and repetition.</summary>
public sealed class ScoreReport(Score score)
{
    public const string Heading =
        "| music | bars | notes per bar | melody notes per bar | silent | clashes | rubs | range | widest leap | repeated | tune heard |\n"
        + "|---|---|---|---|---|---|---|---|---|---|---|";

    private readonly Note[] _melody = [.. score.Melody.OrderBy(note => note.Start)];

    public string Row(string name, Stereo mix)
    {
        var notes = score.Notes.Values.Sum(part => part.Count);
        int low = _melody.Min(note => note.Pitch), high = _melody.Max(note => note.Pitch);
        var rests = Enumerable.Range(0, score.Bars).Count(bar =>
            !_melody.Any(note => note.Overlap(bar * score.Meter, score.Meter) > 0.01));
        return $"| {name} | {score.Bars} | {notes / score.Bars:F1} | {(double)_melody.Length / score.Bars:F1} | {rests} "
            + $"| {string.Join(", ", Clashes())} | {Rubs()} | {Pitch.Name(low)}–{Pitch.Name(high)} | {WidestLeap()} | {Repeated():P0} "
            + $"| {Prominence.Heard(score, mix):P0} |";
    }

    /// <summary>Returns melody notes on strong beats that are a semitone from a note of the chord or of another melody.</summary>
    public IEnumerable<string> Clashes()
    {
        for (double beat = 0; beat < score.Beats; beat += score.Meter == 4 ? 2 : score.Meter)
        {
            var chord = score.ChordAt(beat);
            int[] sounding = [.. _melody.Where(note => note.Start <= beat + 0.01 && note.End > beat + 0.01)
                .Select(note => note.Pitch).Distinct()];
            var place = $"bar {(int)(beat / score.Meter) + 1} beat {beat % score.Meter + 1}";
            foreach (var pitch in sounding)
            {
                if (!chord.Contains(pitch) && chord.Contains(pitch + 11)) yield return $"{place}: {Pitch.Name(pitch)} over {chord.Symbol}";
                foreach (var other in sounding.Where(other => other > pitch && Pitch.Rub(pitch, other)))
                    yield return $"{place}: {Pitch.Name(pitch)} against {Pitch.Name(other)}";
            }
        }
    }

    /// <summary>
    /// Returns the number of melody notes that are a semitone from another note for at least half a beat. A few of these are normal.
    /// </summary>
    private int Rubs()
    {
        Note[] pitched = [.. score.Notes.Values.Where(part => part.DistinctBy(note => note.Pitch).Count() > 1).SelectMany(part => part)];
        return _melody.Sum(note =>
            pitched.Count(other => Pitch.Rub(note.Pitch, other.Pitch) && note.Overlap(other.Start, other.Length) > 0.45));
    }

    private int WidestLeap() => score.Parts.Where(part => part.Melodic).Select(part => score.Notes[part.Name]).Max(notes => notes
        .Zip(notes.Skip(1)).Where(pair => pair.Second.Start - pair.First.Start < 2.1)
        .Select(pair => Math.Abs(pair.Second.Pitch - pair.First.Pitch)).DefaultIfEmpty().Max());

    /// <summary>Returns the share of bars in which all parts repeat an earlier bar exactly.</summary>
    private double Repeated()
    {
        var seen = new HashSet<string>();
        return (double)Enumerable.Range(0, score.Bars).Count(bar => !seen.Add(Text(bar))) / score.Bars;
    }

    private string Text(int bar) => string.Join(';', score.Parts.SelectMany(part => score.Notes[part.Name]
        .Where(note => (int)(note.Start / score.Meter + 0.001) == bar)
        .Select(note => $"{part.Name}{note.Start - bar * score.Meter:F2}{note.Pitch}{note.Length:F2}")));
}
