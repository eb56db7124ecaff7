namespace Harborside.Studio.Sound;

/// <summary>Listens for the tune in the finished mix: would somebody who does not know the score be able to sing along?</summary>
public static class Prominence
{
    private const int Size = 8192, Lowest = 60, Highest = 96;

    /// <summary>Share of the topmost melody notes that are, octaves aside, among the two strongest pitches of their moment.</summary>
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

    /// <summary>Adds up the first harmonics, each counting less.</summary>
    private static double Salience(double[] power, double hertz) => Enumerable.Range(1, 4).Sum(harmonic =>
    {
        var bin = (int)Math.Round(hertz * harmonic * Size / Stereo.Rate);
        return Math.Sqrt(power[(bin - 1)..(bin + 2)].Max()) / harmonic;
    });
}
