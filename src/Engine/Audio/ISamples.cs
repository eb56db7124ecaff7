namespace Harborside.Engine;

/// <summary>A source of samples for a <see cref="Voice"/>: left and right in turn.</summary>
internal interface ISamples
{
    /// <summary>Returns the number of samples read: fewer than requested at the end of the sound, and while decoding is too slow.</summary>
    int Read(Span<float> samples);
}
