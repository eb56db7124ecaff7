namespace Harborside.Engine;

/// <summary>Reads a short sound that is kept in memory.</summary>
internal sealed class ClipSamples(AudioClip clip, bool loop) : ISamples
{
    private int _position;

    public int Read(Span<float> samples)
    {
        if (!clip.Samples.IsCompletedSuccessfully)
            return 0;
        ReadOnlySpan<float> all = clip.Samples.Result;
        var done = 0;
        while (done < samples.Length && _position < all.Length)
        {
            var count = Math.Min(samples.Length - done, all.Length - _position);
            all.Slice(_position, count).CopyTo(samples[done..]);
            done += count;
            _position += count;
            if (loop && _position == all.Length)
                _position = 0;
        }
        return done;
    }
}
