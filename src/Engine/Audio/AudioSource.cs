namespace Harborside.Engine;

/// <summary>
/// Plays one sound that can be controlled while it plays: music or a loop. It stops when its object is deactivated or destroyed. Sound
/// effects that just play to their end need no source, see <see cref="AudioMixer.PlayOnce"/>.
/// </summary>
public sealed class AudioSource : Component
{
    private Voice? _voice;
    private float _volume = 1;

    public required AudioClip Clip { get; init; }

    public bool Loop { get; init; }

    /// <summary>From 0 to 1. During a fade, the current volume.</summary>
    public float Volume
    {
        get => IsPlaying ? _voice!.Volume : _volume;
        set => FadeTo(value, 0);
    }

    public bool IsPlaying => _voice is { HasEnded: false };

    /// <summary>Plays the sound from its start. An inactive source stays silent.</summary>
    public void Play()
    {
        Stop();
        if (IsLive)
            _voice = Application.Current.Audio.Start(Clip, Loop, _volume);
    }

    public void Stop()
    {
        _voice?.Stop();
        _voice = null;
    }

    /// <summary>Changes the volume gradually, or at once if nothing is playing.</summary>
    public void FadeTo(float volume, double seconds)
    {
        _volume = volume;
        _voice?.FadeTo(volume, seconds);
    }

    protected internal override void OnDisabled() => Stop();
}
