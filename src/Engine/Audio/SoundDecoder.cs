using NVorbis;

namespace Harborside.Engine;

/// <summary>
/// Decodes a sound from its start. After the end come silence, or the start again if it loops. Damaged sounds are silent.
/// </summary>
internal sealed class SoundDecoder(AudioClip clip, bool loop)
{
    private byte[]? _file;
    private VorbisReader? _reader;
    private int _samplesLeft;
    private bool _hasEnded;

    public void Read(Span<float> samples)
    {
        try
        {
            while (!_hasEnded && samples.Length > 0)
                samples = samples[ReadNext(samples)..];
        }
        catch (Exception exception)
        {
            Log.Error($"[AudioClip] {clip.Path} is damaged: {exception.Message}");
            _hasEnded = true;
        }
        samples.Clear();
    }

    private int ReadNext(Span<float> samples)
    {
        if (_samplesLeft == 0)
        {
            // Needs a new reader, because seeking back to the start loses the first samples.
            _reader = new VorbisReader(new MemoryStream(_file ??= clip.File.ReadToEnd()));
            _samplesLeft = clip.Frames * AudioMixer.Channels;
        }
        var count = _reader!.ReadSamples(samples[..Math.Min(samples.Length, _samplesLeft)]);
        if (count == 0)
            throw new InvalidDataException("it ends early");
        _samplesLeft -= count;
        _hasEnded = _samplesLeft == 0 && !loop;
        return count;
    }
}
