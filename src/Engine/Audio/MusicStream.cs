namespace Harborside.Engine;

/// <summary>Music, decoded by a worker thread up to three seconds before it is heard.</summary>
internal sealed class MusicStream(AudioClip clip, bool loop) : ISamples, IThreadPoolWorkItem
{
    private const int Capacity = 1 << 18;
    private const int BlockSize = 1 << 13;

    private readonly SoundDecoder _decoder = new(clip, loop);
    private readonly float[] _ring = new float[Capacity];
    private long _written;
    private long _read;
    private int _isDecoding;

    public int Read(Span<float> samples)
    {
        var count = (int)Math.Min(samples.Length, Volatile.Read(ref _written) - _read);
        var start = (int)(_read % Capacity);
        var first = Math.Min(count, Capacity - start);
        _ring.AsSpan(start, first).CopyTo(samples);
        _ring.AsSpan(0, count - first).CopyTo(samples[first..]);
        Volatile.Write(ref _read, _read + count);

        if (_written - _read < Capacity / 2 && Interlocked.Exchange(ref _isDecoding, 1) == 0)
            ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);
        return count;
    }

    void IThreadPoolWorkItem.Execute()
    {
        while (_written + BlockSize - Volatile.Read(ref _read) <= Capacity)
        {
            _decoder.Read(_ring.AsSpan((int)(_written % Capacity), BlockSize));
            Volatile.Write(ref _written, _written + BlockSize);
        }
        Volatile.Write(ref _isDecoding, 0);
    }
}
