namespace Harborside.Engine;

/// <summary>The sound output of the application.</summary>
public sealed partial class Application
{
    private AudioDevice? _audioDevice;

    public AudioMixer Audio { get; } = new();

    /// <summary>Opens the sound output. Without it, sounds can't be heard, but take as long as usual.</summary>
    public void OpenAudioDevice() => _audioDevice ??= GetSingleton<PluginBreadcrumbs>().Follow("audio_open", () => AudioDevice.Open(Audio));

    private void StepSound()
    {
        // After a pause, RealDelta contains the whole pause, during which the sounds didn't advance.
        if (Audio.IsPaused)
            Audio.IsPaused = false;
        else if (_audioDevice == null)
            Audio.Advance(Clock.RealDelta);
    }

    private void ReleaseSound() => _audioDevice?.Dispose();
}
