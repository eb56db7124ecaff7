namespace Harborside.Studio.Sound;

/// <summary>Table of finished sounds, measured after decoding, as players hear them.</summary>
public static class SoundReport
{
    public const string Heading =
        "| sound | seconds | LUFS | wanted | true peak dB | seam | centre Hz | above 8 kHz | over music dB |\n"
        + "|---|---|---|---|---|---|---|---|---|";

    public static string Row(SoundWork work, Stereo sound, Backdrop backdrop)
    {
        var spectrum = new Spectrum(sound);
        var seam = Seam.Of(sound);
        double peak = Decibel.FromGain(TruePeak.Of(sound)), air = spectrum.Share(8000, Stereo.Rate / 2);
        var loop = work is MusicTrack ? $"{seam.Decibels:F0} dB, x{seam.TimesUsual:F1}" : "";
        var clearance = work is MusicTrack ? "" : $"{backdrop.Clearance(sound):F0}";
        return $"| {work.Name} | {sound.Seconds:F2} | {work.Measure(sound):F1} | {work.TargetLoudness:F1} | {peak:F1} "
            + $"| {loop} | {spectrum.Centroid:F0} | {air:P2} | {clearance} |";
    }
}
