/*
 * Checks that a sound ends both with SDL's dummy output, which needs no hardware, and without any
 * output. Play chooses the driver, opens the device and starts the tone.
 */
using static SDL.SDL3;

namespace Harborside.Engine.Tests;

public sealed class AudioDeviceTests : IDisposable
{
    private readonly Headless _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Sound_output_plays_a_sound_to_its_end()
    {
        var source = Play("dummy");
        Assert.True(SpinWait.SpinUntil(() => !source.IsPlaying, TimeSpan.FromSeconds(20)));
    }

    [Fact]
    public void Sounds_end_even_if_the_sound_output_cannot_be_opened()
    {
        var source = Play("none");
        // The tone takes half a second, which is 30 frames.
        _game.Frames(31);
        Assert.False(source.IsPlaying);
    }

    private AudioSource Play(string driver)
    {
        // SDL reads the hint when it opens the device, so it must be set before.
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, driver);
        _game.Application.OpenAudioDevice();
        var source = _game.Root.Add(new AudioSource { Clip = Sounds.Tone });
        source.Play();
        return source;
    }
}
