/*
 * Tests the sound tools mostly on small made-up input: the loudness meter, a loop written and read
 * back, the division of bars into slots, and the fingerprints of effects. The test for dissonance
 * runs on the real music tracks instead.
 */
using Harborside.Studio.Sound;

namespace Harborside.Studio.Tests;

public sealed class SoundToolTests
{
    [Fact]
    public void Loudness_of_a_sine_in_one_channel_is_minus_3_LUFS()
    {
        var tone = new Stereo(5 * Stereo.Rate);
        // Only the left side gets the tone. A full-scale sine has a mean square of 0.5, which is
        // -3.01 dB.
        for (var i = 0; i < tone.Length; i++) tone.Left[i] = (float)Math.Sin(2 * Math.PI * 997 * i / Stereo.Rate);
        Assert.Equal(-3.01, Loudness.Integrated(tone), 0.05);
    }

    [Fact]
    public void Stored_loop_keeps_its_length_and_has_no_audible_seam()
    {
        // Twelve identical seconds of a low tone and a plucked note, whose attack makes the codec switch to short blocks.
        var loop = new Stereo(Ogg.LoopLength(12));
        for (var i = 0; i < loop.Length; i++)
        {
            // The time restarts each second. Both tones complete whole cycles in it, 110 and 1760,
            // and the pluck has faded by then, so the input itself has no seam.
            var second = i % Stereo.Rate / (double)Stereo.Rate;
            var value = 0.2 * Math.Sin(2 * Math.PI * 110 * second) + 0.3 * Math.Sin(2 * Math.PI * 1760 * second) * Math.Exp(-20 * second);
            (loop.Left[i], loop.Right[i]) = ((float)value, (float)-value);
        }
        var file = Path.GetTempFileName();
        try
        {
            Ogg.WriteLoop(file, loop, 0.4f, "Test");
            var stored = Ogg.Read(file);
            Assert.Equal(loop.Length, stored.Length);
            Assert.InRange(Seam.Of(stored).TimesUsual, 0, 2);
            // Since all seconds of the loop are alike, its last one can be compared with its
            // first, sample by sample, to find what the codec changed near the ends.
            var lastSecond = stored.Left[^Stereo.Rate..].Zip(stored.Left[..Stereo.Rate], (end, start) => Math.Abs(end - start));
            Assert.InRange(lastSecond.Max(), 0, 0.03);
        }
        finally
        {
            File.Delete(file);
        }
    }

    /// <summary>
    /// The bar starts at 0 and lasts 4; slots are written as word@start+length. Words in brackets
    /// share one place, so d4 and e4 get 0.5 each. A hyphen lengthens the word before it, also in
    /// brackets, but stays a slot of its own if it opens the bar.
    /// </summary>
    [Theory]
    [InlineData("c4 d4 e4 f4", "c4@0+1 d4@1+1 e4@2+1 f4@3+1")]
    [InlineData("c4 - - d4", "c4@0+3 d4@3+1")]
    [InlineData("c4 [d4 e4] f4 .", "c4@0+1 d4@1+0.5 e4@1.5+0.5 f4@2+1 .@3+1")]
    [InlineData("- c4", "-@0+2 c4@2+2")]
    [InlineData("[c4 -] d4", "c4@0+2 d4@2+2")]
    public void Words_of_a_bar_get_equal_lengths(string bar, string slots) =>
        Assert.Equal(slots, string.Join(' ', Bar.Slots(bar, 0, 4).Select(slot =>
            FormattableString.Invariant($"{slot.Word}@{slot.Start}+{slot.Length}"))));

    [Fact]
    public void Melodies_are_not_dissonant_with_their_chords_on_strong_beats() =>
        Assert.Empty(MusicTrack.All.SelectMany(track => new ScoreReport(track.Score).Clashes().Select(clash => $"{track.Name}, {clash}")));

    [Fact]
    public void Fingerprint_changes_with_notes_and_instruments()
    {
        string[] different =
        [
            Fingerprint(r => r.Notes("tap", "c6")),
            Fingerprint(r => r.Notes("tap", "c6", pan: 0.1)),
            Fingerprint(r => r.Notes("coin", "c6")),
            Fingerprint(r => r.Play(new Gust(900), 500, 1)),
            Fingerprint(r => r.Play(new Gust(900) { Crest = 0.4 }, 500, 1)),
            Fingerprint(r => r.Play(new Slide(900), 500, 1)),
        ];
        Assert.Distinct(different);
        // Equal input must give an equal fingerprint; without this check, one that varied from
        // call to call would pass.
        Assert.Equal(different[0], Fingerprint(r => r.Notes("tap", "c6")));
    }

    /// <summary>
    /// The other arguments are constant, so differences can come only from the recipe.
    /// </summary>
    private static string Fingerprint(Action<EffectRecipe> write) => new EffectTake(new Effect("test", -20, write), 1).Fingerprint();
}
