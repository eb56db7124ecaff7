/*
 * Decodes each finished sound and collects its faults as text, so that one run reports them all.
 * Every work is checked for loudness and peaks; then music is checked as a loop against its score,
 * and other works as effects that start and end quietly and stay short.
 */
using Harborside.Studio.Sound;

namespace Harborside.Studio.Tests;

/// <summary>Measures the finished sound files.</summary>
public sealed class FinishedSoundTests
{
    [Fact]
    public void Sound_files_have_the_right_loudness_and_length_and_no_clicks()
    {
        var builder = new AssetBuilder(Repository.Assets);
        var faults = new SoundCatalogue().Works.Cast<SoundWork>().AsParallel().SelectMany(work =>
        {
            var sound = Ogg.Read(builder.FileOf(work));
            // The first call takes the general overload even for music, because work is typed as
            // SoundWork; track selects the overload for loops.
            return Faults(work, sound).Concat(work is MusicTrack track ? Faults(track, sound) : EffectFaults(work, sound))
                .Select(fault => $"{work.Name}: {fault}");
        });
        // The parallel query yields faults in no fixed order, so sorting keeps the report stable.
        Assert.Empty(faults.Order());
    }

    private static IEnumerable<string> Faults(SoundWork work, Stereo sound)
    {
        double loudness = work.Measure(sound), peak = Decibel.FromGain(sound.Sides.Max(side => side.Max(Math.Abs)));
        if (Math.Abs(loudness - work.TargetLoudness) > 0.5) yield return $"{loudness:F1} LUFS, not {work.TargetLoudness:F1}";
        if (peak > -0.5) yield return $"its peaks reach {peak:F1} dB";
    }

    private static IEnumerable<string> Faults(MusicTrack track, Stereo sound)
    {
        var seam = Seam.Of(sound);
        if (seam.Clicks) yield return $"the loop's seam clicks: {seam}";
        if (sound.Length != Ogg.LoopLength(track.Score.Seconds)) yield return $"{sound.Seconds} s, its score {track.Score.Seconds} s";
    }

    /// <summary>Quiet effects must be shorter, because they are the ones that players hear most often.</summary>
    private static IEnumerable<string> EffectFaults(SoundWork work, Stereo sound)
    {
        // The end is the loudest of the last 240 samples, so a sound must have at least that many.
        // The limits below are about -48 dB for the start and -60 dB for the end.
        double start = sound.Sides.Max(side => Math.Abs(side[0])), end = sound.Sides.Max(side => side[^240..].Max(Math.Abs));
        double longest = work.TargetLoudness < -23.5 ? 1.2 : 3.5;
        if (start > 0.004) yield return $"it starts with a click of {Decibel.FromGain(start):F0} dB";
        if (end > 0.001) yield return $"it is cut off at {Decibel.FromGain(end):F0} dB";
        if (sound.Seconds > longest) yield return $"{sound.Seconds:F2} s, more than {longest} s";
    }
}
