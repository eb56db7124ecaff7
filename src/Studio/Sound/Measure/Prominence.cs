namespace Harborside.Studio.Sound;

/// <summary>Measures whether the melody is recognisable in the finished mix.</summary>
public static class Prominence
{
    private const int Size = 8192, Lowest = 60, Highest = 96;

    /// <summary>
    /// Returns the share of the highest melody notes that are among the two strongest pitches of their moment, in any octave.
    /// </summary>
    public static double Heard(Score score, Stereo mix)
    {
        Note[] melody = [.. score.Melody];
        Note[] top = [.. melody.Where(note =>
            !melody.Any(other => other.Pitch > note.Pitch && other.Start <= note.Start && other.End > note.Start))];
        return top.AsParallel().Average(note => Hears(mix, note, note.Start * 60 / score.Tempo + 0.1) ? 1.0 : 0);
    }

    private static bool Hears(Stereo mix, Note note, double seconds)
    {
        var power = Spectrum.Moment(mix, Stereo.Samples(seconds) - Size / 4, Size);
        return Enumerable.Range(Lowest, Highest - Lowest).OrderByDescending(pitch => Salience(power, Pitch.ToFrequency(pitch)))
            .Take(2).Any(pitch => pitch % 12 == note.Pitch % 12);
    }

    /// <summary>Adds the power of the first harmonics, with decreasing weights.</summary>
    private static double Salience(double[] power, double hertz) => Enumerable.Range(1, 4).Sum(harmonic =>
    {
        var bin = (int)Math.Round(hertz * harmonic * Size / Stereo.Rate);
        return Math.Sqrt(power[(bin - 1)..(bin + 2)].Max()) / harmonic;
    });
}
