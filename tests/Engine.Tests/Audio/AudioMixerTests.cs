/*
 * Checks the samples that the mixer produces, without a sound device. The tests start sounds, call
 * Render to move time on by whole blocks, and measure the loudest sample or the steepest step of
 * the output. The tone lasts 50 blocks, on which the block counts in the tests are based. The last
 * test reads a music stream directly and compares it with the fully decoded sound.
 */
namespace Harborside.Engine.Tests;

public sealed class AudioMixerTests
{
    /// <summary>
    /// The mixer's output is lower by this factor, so a tone with a peak of 0.5 arrives as 0.354.
    /// </summary>
    private const float Headroom = 0.708f;
    private readonly AudioMixer _mixer = new();

    // Decoding runs on another thread, and must be finished before the first block.
    public AudioMixerTests() => Sounds.Tone.Samples.Wait(TestContext.Current.CancellationToken);

    [Fact]
    public void Mixer_adds_sounds_with_their_volumes_until_they_end()
    {
        Assert.Equal(0.5f, Sounds.Tone.Length);
        _mixer.PlayOnce(Sounds.Tone, 0.5f);
        // The tone's own peak is 0.5, and half the volume makes it 0.25.
        Assert.Equal(0.25f * Headroom, Peak(Render(10)), 0.015f);
        _mixer.PlayOnce(Sounds.Tone, 0.3f);
        Render(40);
        // After 10 + 40 blocks the first sound is over and the second has 10 left, so only 0.3 *
        // 0.5 = 0.15 remains.
        Assert.Equal(0.15f * Headroom, Peak(Render(5)), 0.015f);
        Render(10);
        // Stopped before a block was rendered, so it must not be heard at all.
        _mixer.Start(Sounds.Tone, loop: true, volume: 1).Stop();
        Assert.Equal(0, Peak(Render(1)));
    }

    [Fact]
    public void Changing_the_volume_pausing_and_stopping_cause_no_clicking_noise()
    {
        var voice = _mixer.Start(Sounds.Tone, loop: true, volume: 1);
        var output = Render(20);
        // The undisturbed tone sets the limit for the steps that the changes below may cause.
        var steepest = Steepest(output);
        // The order matters, as each change starts from the state the previous one left. Even a
        // fade of 0 seconds must not cause a jump.
        Action[] changes =
        [
            () => voice.FadeTo(0, 0),
            () => voice.FadeTo(1, 0),
            () => voice.FadeTo(0.2f, 0.05),
            () => _mixer.IsPaused = true,
            () => _mixer.IsPaused = false,
            () => voice.FadeTo(1, 0.05),
            voice.Stop,
        ];
        foreach (var change in changes)
        {
            change();
            // The last two samples are kept because a click would be at the border between two
            // renderings, and Steepest compares samples that are two apart.
            output = [output[^2], output[^1], .. Render(20)];
            Assert.InRange(Steepest(output), 0, steepest * 1.1f);
        }
        Assert.Equal(0, output[^1]);
    }

    [Fact]
    public void Paused_mixer_is_silent_and_continues_where_it_was()
    {
        var voice = _mixer.Start(Sounds.Tone, loop: false, volume: 1);
        Render(10);
        _mixer.IsPaused = true;
        // The sound fades out during this block, which still counts as played: 10 + 1 + 38 = 49
        // blocks, so one is left at the end.
        Render(1);
        Assert.Equal(0, Peak(Render(100)));
        _mixer.IsPaused = false;
        Render(38);
        Assert.False(voice.HasEnded);
        Render(1);
        Assert.True(voice.HasEnded);
    }

    [Fact]
    public void Many_sounds_at_once_are_limited_and_the_next_one_has_its_usual_volume()
    {
        for (var count = 0; count < 30; count++)
            _mixer.PlayOnce(Sounds.Tone);
        // Simply added, the peak would be 30 * 0.354 = 10.6.
        Assert.InRange(Peak(Render(50)), 0.9f, 1);
        // The tones end within these blocks, and the volume has time to return to normal.
        Render(100);
        _mixer.PlayOnce(Sounds.Tone);
        Assert.Equal(0.5f * Headroom, Peak(Render(20)), 0.015f);
    }

    [Fact]
    public void Mixing_allocates_nothing()
    {
        _mixer.Start(Sounds.Tone, loop: true, volume: 1);
        var block = new float[AudioMixer.BlockSize];
        // What the mixer allocates only once, for its first block, isn't to be counted.
        _mixer.Render(block);
        Assert.Equal(0, Allocations.Count(() =>
        {
            for (var count = 0; count < 100; count++)
                _mixer.Render(block);
        }));
    }

    [Fact]
    public async Task Streamed_music_loops_without_losing_or_repeating_samples()
    {
        var whole = await Sounds.Sweep.Samples;
        var stream = new MusicStream(Sounds.Sweep, loop: true);
        var buffer = new float[1000];
        // Two and a half lengths pass the loop point twice. The position advances only with
        // samples that were read.
        for (var position = 0; position < whole.Length * 5 / 2;)
        {
            var count = stream.Read(buffer);
            // No samples are ready yet, so the other threads get a chance to run before the next
            // try.
            if (count == 0)
                Thread.Yield();
            for (var index = 0; index < count; index++, position++)
            {
                if (buffer[index] != whole[position % whole.Length])
                    Assert.Fail($"Sample {position} differs");
            }
        }
    }

    private float[] Render(int blocks)
    {
        var output = new float[blocks * AudioMixer.BlockSize];
        for (var block = 0; block < blocks; block++)
            _mixer.Render(output.AsSpan(block * AudioMixer.BlockSize, AudioMixer.BlockSize));
        return output;
    }

    private static float Peak(float[] output) => output.Max(Math.Abs);

    private static float Steepest(float[] output) => output.Zip(output.Skip(2), (now, next) => Math.Abs(next - now)).Max();
}
