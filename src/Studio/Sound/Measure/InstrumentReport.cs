namespace Harborside.Studio.Sound;

/// <summary>
/// Table of all instruments, measured with an a (440 Hz) of one second: deviation from the pitch, duration and brightness.
/// </summary>
public static class InstrumentReport
{
    public const string Heading = "| instrument | cents off | seconds to -40 dB | centre Hz |\n|---|---|---|---|";

    private const double Hertz = 440;

    public static IEnumerable<string> Rows => Orchestra.Names.AsParallel().AsOrdered().Select(Row);

    private static string Row(string name)
    {
        var note = Orchestra.Get(name).Play(new Tone(Hertz, 1, 0.8, false, new Random(1)));
        var sound = new Stereo(note.Length);
        sound.Add(note, 0, 1, 0);
        var peak = note.Max(Math.Abs);
        var last = Array.FindLastIndex(note, x => Math.Abs(x) > peak / 100);
        return $"| {name} | {Detune(note)} | {(double)last / Stereo.Rate:F2} | {new Spectrum(sound).Centroid:F0} |";
    }

    /// <summary>Returns the deviation of the strongest frequency from the right one in cents, or an empty text for noises.</summary>
    private static string Detune(float[] note)
    {
        int[] cents = [.. Enumerable.Range(-40, 81)];
        var strength = Array.ConvertAll(cents, cent => Strength(note, Hertz * (1 + cent * Pitch.Cent)));
        var best = Array.IndexOf(strength, strength.Max());
        return best == 0 || best == cents.Length - 1 || strength[best] < 0.003 ? "" : $"{cents[best]}";
    }

    private static double Strength(float[] note, double hertz)
    {
        int start = Math.Min(2400, note.Length / 8), count = Math.Min(note.Length - start, 24000);
        double real = 0, imaginary = 0;
        for (var i = 0; i < count; i++)
        {
            double window = 0.5 - 0.5 * Math.Cos(2 * Math.PI * i / count), angle = 2 * Math.PI * hertz * i / Stereo.Rate;
            real += note[start + i] * window * Math.Cos(angle);
            imaginary += note[start + i] * window * Math.Sin(angle);
        }
        return Math.Sqrt(real * real + imaginary * imaginary) / count;
    }
}
