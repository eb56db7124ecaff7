namespace Harborside.Engine;

/// <summary>What a frame means for sound.</summary>
public sealed partial class Application
{
    private AudioDevice? _audioDevice;

    public AudioMixer Audio { get; } = new();

    /// <summary>Until then, and on a machine without loudspeakers, nothing is heard, but every sound takes its time.</summary>
    public void OpenAudioDevice() => _audioDevice ??= Own<PluginBreadcrumbs>().Follow("audio_open", () => AudioDevice.Open(Audio));

    private void StepSound()
    {
        // The first frame after a pause spans the whole absence, in which nothing played.
        if (Audio.IsPaused)
            Audio.IsPaused = false;
        else if (_audioDevice == null)
            Audio.Pass(Clock.RealDelta);
    }

    private void ReleaseSound() => _audioDevice?.Dispose();
}
