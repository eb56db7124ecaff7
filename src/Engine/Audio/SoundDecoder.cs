using NVorbis;

namespace Harborside.Engine;

/// <summary>Decodes a sound from its start. After its end comes silence, or its start again; what is broken is silent.</summary>
internal sealed class SoundDecoder(AudioClip clip, bool loop)
{
    private byte[]? _file;
    private VorbisReader? _reader;
    private int _left;
    private bool _hasEnded;

    public void Read(Span<float> samples)
    {
        try
        {
            while (!_hasEnded && samples.Length > 0)
                samples = samples[ReadOn(samples)..];
        }
        catch (Exception exception)
        {
            Log.Error($"[AudioClip] {clip.Path} is damaged: {exception.Message}");
            _hasEnded = true;
        }
        samples.Clear();
    }

    private int ReadOn(Span<float> samples)
    {
        if (_left == 0)
        {
            // Going back inside a reader would lose the first samples.
            _reader = new VorbisReader(new MemoryStream(_file ??= clip.File.ReadToEnd()));
            _left = clip.Frames * AudioMixer.Channels;
        }
        var count = _reader!.ReadSamples(samples[..Math.Min(samples.Length, _left)]);
        if (count == 0)
            throw new InvalidDataException("it ends early");
        _left -= count;
        _hasEnded = _left == 0 && !loop;
        return count;
    }
}
