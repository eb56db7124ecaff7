namespace Harborside.Studio.Sound;

/// <summary>A vibration mode of a body: its frequency relative to the lowest mode, its volume, and its relative decay time.</summary>
public readonly record struct Mode(double Ratio, double Level, double Ring);

/// <summary>
/// Mallet instruments and drums by modal synthesis: a sum of decaying modes that a short contact with the mallet excites.
/// </summary>
public sealed record Struck(params Mode[] Modes) : IInstrument
{
    /// <summary>In seconds: time in which a note at 440 Hz decays by 60 dB.</summary>
    public double Ring { get; init; } = 1;
    /// <summary>How much faster high notes decay.</summary>
    public double Slope { get; init; } = 0.6;
    /// <summary>In seconds: how long the mallet touches the body. Longer sounds softer.</summary>
    public double Contact { get; init; } = 0.0006;
    /// <summary>How much higher the pitch of a drum is at the start, as a share of its pitch.</summary>
    public double Glide { get; init; }
    /// <summary>Volume of the noise of the impact itself.</summary>
    public double Knock { get; init; }
    public double KnockPitch { get; init; } = 900;

    public float[] Play(Tone tone)
    {
        double ring = Ring * Math.Pow(440 / tone.Frequency, Slope), contact = Contact * Math.Pow(tone.Strength + 0.05, -0.45);
        var sound = new float[Stereo.Samples(Math.Min(ring * 1.15, 6) + 0.02)];
        foreach (var mode in Modes)
        {
            if (tone.Frequency * mode.Ratio < 16000) AddMode(sound, tone, mode, ring * mode.Ring, contact);
        }
        if (Knock > 0) AddKnock(sound, tone);
        return sound;
    }

    private void AddMode(float[] sound, Tone tone, Mode mode, double ring, double contact)
    {
        double frequency = tone.Frequency * mode.Ratio, muffled = 2 * frequency * contact, lowest = 2 * tone.Frequency * contact;
        var level = tone.Strength * mode.Level * (1 + lowest * lowest) / (1 + muffled * muffled);
        level *= 0.95 + 0.1 * tone.Random.NextDouble();
        double fall = Decibel.Fall(ring), glideFall = Decibel.Fall(0.12), glide = Glide * tone.Strength, phase = 0;
        int length = Math.Min(sound.Length, Stereo.Samples(ring * 1.15)), fade = Math.Min(480, length);
        for (var i = 0; i < length; i++, level *= fall, glide *= glideFall)
        {
            var end = Math.Min(1, (double)(length - i) / fade);
            sound[i] += (float)(Math.Sin(2 * Math.PI * phase) * level * end);
            phase += frequency * (1 + glide) / Stereo.Rate;
        }
    }

    private void AddKnock(float[] sound, Tone tone)
    {
        var body = Biquad.BandPass(KnockPitch, 1.1);
        double level = Knock * tone.Strength * tone.Strength, fall = Decibel.Fall(0.035);
        for (var i = 0; i < Math.Min(sound.Length, 3000); i++, level *= fall)
            sound[i] += (float)(body.Next(Noise.White(tone.Random)) * level * Math.Min(1, i / 24.0));
    }
}
