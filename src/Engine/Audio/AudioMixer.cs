namespace Harborside.Engine;

/// <summary>Mixes all sounds that are playing.</summary>
public sealed class AudioMixer
{
    internal const int SampleRate = 48000;
    internal const int Channels = 2;

    /// <summary>The number of samples in 10 ms, for both channels together.</summary>
    internal const int BlockSize = SampleRate / 100 * Channels;

    private readonly Lock _gate = new();
    private readonly List<Voice> _voices = [];
    private readonly MasterLimiter _master = new();
    private double _partialFrame;

    /// <summary>Whether all sounds are silent and stand still. Afterwards they continue where they were.</summary>
    internal bool IsPaused { get; set; }

    /// <summary>Plays a sound to its end. The same sound can play several times at once.</summary>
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

    /// <summary>Fills a block with the next samples, left and right in turn.</summary>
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

    /// <summary>Advances all sounds without playing them. Used when there is no sound output.</summary>
    internal void Advance(double seconds)
    {
        _partialFrame += seconds * SampleRate;
        var frames = (long)_partialFrame;
        _partialFrame -= frames;
        lock (_gate)
        {
            RemoveEnded();
            foreach (var voice in _voices)
                voice.Pass(frames);
        }
    }

    private void RemoveEnded() => _voices.RemoveAll(static voice => voice.HasEnded);
}
