namespace Harborside.Studio.Sound;

/// <summary>A soft electric piano or bell by frequency modulation, which starts bright and becomes pure.</summary>
public sealed record Tines(double Ratio, double Index) : IInstrument
{
    public double Ring { get; init; } = 3;
    /// <summary>In seconds: time in which the modulation decays by 60 dB.</summary>
    public double Glow { get; init; } = 0.9;
    public double Tremolo { get; init; }
    public double Release { get; init; } = 0.18;

    public float[] Play(Tone tone)
    {
        var ring = Ring * Math.Pow(440 / tone.Frequency, 0.5);
        var sound = new float[Stereo.Samples(Math.Min(ring, tone.Seconds + Release))];
        double level = tone.Strength, fall = Decibel.Fall(ring), damped = fall * Decibel.Fall(Release), glowFall = Decibel.Fall(Glow);
        double index = Index * tone.Strength * Math.Min(1, 700 / tone.Frequency), phase = 0, swing = tone.Random.NextDouble();
        var released = Stereo.Samples(tone.Seconds);
        for (var i = 0; i < sound.Length; i++, level *= i > released ? damped : fall, index *= glowFall)
        {
            var modulator = Math.Sin(2 * Math.PI * phase * Ratio) * index;
            var shake = 1 - Tremolo * (0.5 + 0.5 * Math.Sin(2 * Math.PI * (4.6 * i / Stereo.Rate + swing)));
            var edge = Math.Min(1, i / 60.0) * Math.Min(1, (sound.Length - i) / 480.0);
            sound[i] = (float)(Math.Sin(2 * Math.PI * phase + modulator) * level * shake * edge);
            phase += tone.Frequency / Stereo.Rate;
        }
        return sound;
    }
}
