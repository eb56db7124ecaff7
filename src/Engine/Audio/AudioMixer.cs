namespace Harborside.Engine;

/// <summary>Adds up everything that sounds.</summary>
public sealed class AudioMixer
{
    internal const int SampleRate = 48000;
    internal const int Channels = 2;

    /// <summary>10 ms.</summary>
    internal const int BlockSize = SampleRate / 100 * Channels;

    private readonly Lock _gate = new();
    private readonly List<Voice> _voices = [];
    private readonly MasterVolume _master = new();
    private double _passed;

    /// <summary>Everything falls silent and later goes on where it was.</summary>
    internal bool IsPaused { get; set; }

    /// <summary>Plays a sound to its end, over all others and itself.</summary>
    public void PlayOnce(AudioClip clip, float volume = 1) => Start(clip, loop: false, volume);

    internal Voice Start(AudioClip clip, bool loop, float volume)
    {
        var voice = new Voice(clip, loop, volume);
        if (!voice.HasEnded)
        {
            lock (_gate)
                _voices.Add(voice);
        }
        return voice;
    }

    /// <summary>Writes the next block, left and right in turn.</summary>
    internal void Render(Span<float> block)
    {
        block.Clear();
        if (IsPaused && _master.IsSilent)
            return;
        lock (_gate)
        {
            RemoveEnded();
            foreach (var voice in _voices)
                voice.AddTo(block);
        }
        _master.Apply(block, IsPaused);
    }

    /// <summary>Lets sounds grow older where nobody hears them.</summary>
    internal void Pass(double seconds)
    {
        _passed += seconds * SampleRate;
        var frames = (long)_passed;
        _passed -= frames;
        lock (_gate)
        {
            RemoveEnded();
            foreach (var voice in _voices)
                voice.Pass(frames);
        }
    }

    private void RemoveEnded() => _voices.RemoveAll(static voice => voice.HasEnded);
}
