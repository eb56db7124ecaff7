namespace Harborside.Engine;

/// <summary>A sound file, read when it is first needed. A file that can't be played is silent and has length 0.</summary>
public sealed class AudioClip
{
    private readonly Lazy<int> _frames;
    private readonly Lazy<Task<float[]>> _samples;

    public AudioClip(string path)
    {
        File = new ProgramFile(path);
        _frames = new Lazy<int>(() => OggHeader.ReadFrames(File));
        _samples = new Lazy<Task<float[]>>(() => Task.Run(Decode));
    }

    public string Path => File.Path;

    /// <summary>In seconds.</summary>
    public float Length => Frames / (float)AudioMixer.SampleRate;

    internal ProgramFile File { get; }

    internal int Frames => _frames.Value;

    /// <summary>The whole sound, decoded once and kept in memory. Only meant for short sounds.</summary>
    internal Task<float[]> Samples => _samples.Value;

    private float[] Decode()
    {
        var samples = new float[Frames * AudioMixer.Channels];
        new SoundDecoder(this, loop: false).Read(samples);
        return samples;
    }
}
