namespace Harborside.Engine;

/// <summary>The last step of mixing: leaves headroom for many sounds at once, and limits what is still too loud.</summary>
internal sealed class MasterLimiter
{
    private const float Headroom = 0.708f;
    private const float Knee = 0.8f;

    // Applied to each frame of samples: after a loud moment, the volume recovers within a fifth of a second.
    private const float Release = 0.9998f;

    private float _gain = Headroom;
    private float _peak;

    public bool IsSilent => _gain == 0;

    public void Apply(Span<float> block, bool isSilenced)
    {
        var target = isSilenced ? 0 : Headroom;
        var step = (target - _gain) * AudioMixer.Channels / block.Length;
        for (var index = 0; index < block.Length; index += AudioMixer.Channels)
        {
            _gain += step;
            float left = block[index] * _gain, right = block[index + 1] * _gain;
            _peak = Math.Max(_peak * Release, Math.Max(Math.Abs(left), Math.Abs(right)));
            var limit = _peak <= Knee ? 1 : LimitSoftly(_peak) / _peak;
            block[index] = left * limit;
            block[index + 1] = right * limit;
        }
        _gain = target;
    }

    // Continues smoothly from the knee and never reaches 1.
    private static float LimitSoftly(float peak)
    {
        var over = (peak - Knee) / (1 - Knee);
        return Knee + ((1 - Knee) * over / (1 + over));
    }
}
