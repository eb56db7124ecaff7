namespace Harborside.Studio.Sound;

/// <summary>Measures the true peaks of a sound by fourfold oversampling: the signal between two samples can be higher than both.</summary>
public static class TruePeak
{
    private const int Taps = 12;
    private static readonly float[][] Between = [Phase(0.25), Phase(0.5), Phase(0.75)];

    public static double Of(Stereo sound) => sound.Sides.Max(side => Curve(side).Max());

    /// <summary>Returns for each sample the highest value up to the next sample.</summary>
    public static float[] Curve(float[] side)
    {
        var padded = new float[side.Length + 2 * Taps];
        side.CopyTo(padded, Taps - 1);
        var peaks = new float[side.Length];
        Parallel.For(0, side.Length, i =>
        {
            var peak = Math.Abs(side[i]);
            foreach (var phase in Between)
            {
                float sum = 0;
                for (var tap = 0; tap < phase.Length; tap++)
                    sum += phase[tap] * padded[i + tap];
                peak = Math.Max(peak, Math.Abs(sum));
            }
            peaks[i] = peak;
        });
        return peaks;
    }

    private static float[] Phase(double offset) => [.. Enumerable.Range(0, 2 * Taps).Select(tap =>
    {
        double x = tap - Taps + 1 - offset, window = 0.5 + 0.5 * Math.Cos(Math.PI * x / Taps);
        return (float)(Math.Sin(Math.PI * x) / (Math.PI * x) * window);
    })];
}
