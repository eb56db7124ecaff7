/*
 * Checks sounds that are played by objects of a game without window and sound output. Time passes
 * only through Frames, 60 to the second, so that the half second of the tone is 30 frames and
 * tests can look just before and after its end. The last test damages copies of a sound file and
 * listens to the log.
 */
namespace Harborside.Engine.Tests;

public sealed class AudioSourceTests : IDisposable
{
    private readonly Headless _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Without_sound_output_sounds_take_their_usual_time()
    {
        var once = _game.Root.Add(new AudioSource { Clip = Sounds.Tone });
        var loop = _game.Root.Add(new AudioSource { Clip = Sounds.Tone, Loop = true });
        once.Play();
        loop.Play();
        // 29 frames are just short of the tone's 30, and two more exceed them.
        _game.Frames(29);
        Assert.True(once.IsPlaying);
        _game.Frames(2);
        Assert.False(once.IsPlaying);
        Assert.True(loop.IsPlaying);
        loop.Stop();
        Assert.False(loop.IsPlaying);
    }

    [Fact]
    public void Pausing_the_game_does_not_shorten_a_sound()
    {
        var source = _game.Root.Add(new AudioSource { Clip = Sounds.Tone });
        source.Play();
        _game.Frames(20);
        _game.Application.SetPaused(true);
        // If this hour counted, the sound would be over. Only the 20 frames before and the 9 after
        // it do, which makes 29 of 30.
        _game.Time.Advance(TimeSpan.FromHours(1));
        _game.Application.SetPaused(false);
        _game.Frames(9);
        Assert.True(source.IsPlaying);
        _game.Frames(3);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void Volume_changes_linearly_during_a_fade()
    {
        var source = _game.Root.Add(new AudioSource { Clip = Sounds.Sweep, Volume = 0 });
        source.Play();
        source.FadeTo(0.8f, 1);
        _game.Frames(15);
        // A quarter of the fade's second has passed, so the volume is 0.8 / 4.
        Assert.Equal(0.2f, source.Volume, 0.01f);
        // The new fade replaces the unfinished one and starts at its current 0.2. After 15 of its
        // 30 frames, half of that is left.
        source.FadeTo(0, 0.5);
        _game.Frames(15);
        Assert.Equal(0.1f, source.Volume, 0.01f);
        _game.Frames(60);
        Assert.Equal(0, source.Volume);
        // A volume of 0 doesn't end a sound, and only 1.5 of its eleven seconds have passed.
        Assert.True(source.IsPlaying);
    }

    [Fact]
    public void Sound_stops_when_its_object_is_deactivated()
    {
        var source = _game.Root.Add(new AudioSource { Clip = Sounds.Tone, Loop = true });
        source.Play();
        _game.Root.IsActive = false;
        Assert.False(source.IsPlaying);
        // Playing on an inactive object has no effect.
        source.Play();
        Assert.False(source.IsPlaying);
    }

    /// <summary>
    /// The number is where the damage begins; with null, the file doesn't exist at all.
    /// </summary>
    [Theory]
    [InlineData(null, "")]
    [InlineData(0, "it is no Ogg Vorbis file")]
    [InlineData(1000, "is damaged")]
    [InlineData(3000, "its length is missing")]
    public void Broken_sound_file_is_silent_and_logged_once(int? damage, string reason)
    {
        var file = Path.Combine(_game.Application.DataFolder, "broken.ogg");
        if (damage is { } start)
        {
            var bytes = File.ReadAllBytes(Sounds.Tone.Path);
            // Zeros at the start erase the signature by which an Ogg file is recognized. Further
            // on, the file still looks like one, and the damage is found later.
            bytes.AsSpan(start, 2000).Clear();
            File.WriteAllBytes(file, bytes);
        }
        var errors = new List<string>();
        void Listen(LogEntry entry)
        {
            // The log is shared with tests that may run at the same time, so only entries about
            // this file count.
            if (entry.Text.Contains(file))
                errors.Add(entry.Text);
        }

        Log.Logged += Listen;
        var clip = new AudioClip(file);
        var source = _game.Root.Add(new AudioSource { Clip = clip });
        // Played twice, because the error must be logged only once.
        source.Play();
        source.Play();
        // Decoding runs in the background, so the listener has to stay until it has finished.
        Assert.True(SpinWait.SpinUntil(() => clip.Samples.IsCompleted, TimeSpan.FromSeconds(20)));
        Log.Logged -= Listen;
        Assert.Contains(reason, Assert.Single(errors));
        // If the length could still be read, the silent sound takes its usual time; otherwise
        // there is nothing to play.
        Assert.Equal(clip.Length > 0, source.IsPlaying);
    }
}
