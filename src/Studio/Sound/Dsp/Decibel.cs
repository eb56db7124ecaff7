namespace Harborside.Studio.Sound;

public static class Decibel
{
    public static double ToGain(double decibels) => Math.Pow(10, decibels / 20);

    public static double FromGain(double gain) => 20 * Math.Log10(Math.Max(gain, 1e-9));

    public static double FromPower(double power) => 10 * Math.Log10(Math.Max(power, 1e-18));

    /// <summary>Returns the factor per sample for a decay of 60 dB in the given time.</summary>
    public static double Fall(double seconds) => Math.Pow(10, -3 / (seconds * Stereo.Rate));
}
