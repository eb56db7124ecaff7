using static SDL.SDL3;

namespace Harborside.Engine.Tests;

public sealed class AudioDeviceTests : IDisposable
{
    private readonly Headless _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_device_pulls_the_sound_at_its_own_pace()
    {
        var source = Play("dummy");
        Assert.True(SpinWait.SpinUntil(() => !source.IsPlaying, TimeSpan.FromSeconds(20)));
    }

    [Fact]
    public void Without_a_device_the_game_goes_on()
    {
        var source = Play("none");
        _game.Frames(31);
        Assert.False(source.IsPlaying);
    }

    private AudioSource Play(string driver)
    {
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, driver);
        _game.Application.OpenAudioDevice();
        var source = _game.Root.Add(new AudioSource { Clip = Sounds.Tone });
        source.Play();
        return source;
    }
}
