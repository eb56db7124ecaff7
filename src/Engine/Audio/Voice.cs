namespace Harborside.Engine;

/// <summary>One sound that is playing. The main thread controls it, the thread of the sound device reads it.</summary>
internal sealed class Voice(AudioClip clip, bool loop, float volume)
{
    private const int MaxFramesInMemory = 10 * AudioMixer.SampleRate;

    private readonly Lock _gate = new();
    private ISamples? _samples;
    private long _position;
    private float _gain = volume;
    private float _target = volume;
    private long _fadeLeft;
    private bool _isStopping;

    /// <summary>The current volume, which changes gradually during a fade.</summary>
    public float Volume { get; private set; } = volume;

    public bool HasEnded { get; private set; } = clip.Frames == 0;

    public void FadeTo(float target, double seconds)
    {
        lock (_gate)
        {
            _target = target;
            _fadeLeft = (long)(seconds * AudioMixer.SampleRate);
            if (_fadeLeft <= 0)
                Volume = target;
        }
    }

    /// <summary>Fades out within one block: too short to be heard, but long enough to avoid a clicking noise.</summary>
    public void Stop()
    {
        lock (_gate)
        {
            _isStopping = true;
            HasEnded = _position == 0;
        }
    }

    public void AddTo(Span<float> block)
    {
        lock (_gate)
        {
            _samples ??= clip.Frames > MaxFramesInMemory ? new MusicStream(clip, loop) : new ClipSamples(clip, loop);
            Span<float> samples = stackalloc float[block.Length];
            var count = _samples.Read(samples);
            Advance(count / AudioMixer.Channels);

            var step = ((_isStopping ? 0 : Volume) - _gain) / (block.Length / AudioMixer.Channels);
            for (var index = 0; index < count; index += AudioMixer.Channels)
            {
                _gain += step;
                block[index] += samples[index] * _gain;
                block[index + 1] += samples[index + 1] * _gain;
            }
            _gain = Volume;
        }
    }

    /// <summary>Advances the sound without playing it.</summary>
    public void Pass(long frames)
    {
        lock (_gate)
            Advance(frames);
    }

    private void Advance(long frames)
    {
        _position += frames;
        if (_fadeLeft > 0)
        {
            Volume += (_target - Volume) * Math.Min(1, frames / (float)_fadeLeft);
            _fadeLeft -= frames;
        }
        HasEnded = _isStopping || (!loop && _position >= clip.Frames);
    }
}
