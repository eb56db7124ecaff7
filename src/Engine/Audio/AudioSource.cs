namespace Harborside.Engine;

/// <summary>
/// Plays one sound that can be steered while it is heard: music, or a loop. It falls silent when its object sleeps or ends.
/// Effects that just play to their end need no source, see <see cref="AudioMixer.PlayOnce"/>.
/// </summary>
public sealed class AudioSource : Component
{
    private Voice? _voice;
    private float _volume = 1;

    public required AudioClip Clip { get; init; }

    public bool Loop { get; init; }

    /// <summary>From 0 to 1. While it fades, the present one.</summary>
    public float Volume
    {
        get => IsPlaying ? _voice!.Volume : _volume;
        set => FadeTo(value, 0);
    }

    public bool IsPlaying => _voice is { HasEnded: false };

    /// <summary>Plays the sound from its start; a sleeping source stays silent.</summary>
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

    /// <summary>Changes the volume evenly. Where nothing plays it changes at once.</summary>
    public void FadeTo(float volume, double seconds)
    {
        _volume = volume;
        _voice?.FadeTo(volume, seconds);
    }

    protected internal override void OnDisabled() => Stop();
}
