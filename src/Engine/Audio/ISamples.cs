namespace Harborside.Engine;

/// <summary>What a <see cref="Voice"/> reads: left and right in turn.</summary>
internal interface ISamples
{
    /// <summary>Gives less than asked for at the end, and while decoding lags behind.</summary>
    int Read(Span<float> samples);
}
