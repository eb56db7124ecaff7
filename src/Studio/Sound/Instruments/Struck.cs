namespace Harborside.Studio.Sound;

/// <summary>One way a body can vibrate: its pitch over the lowest, its share, and how long it rings compared to the lowest.</summary>
public readonly record struct Mode(double Ratio, double Level, double Ring);

/// <summary>Bars, tines, pans and skins: a sum of dying modes, woken by a mallet that touches for a moment.</summary>
public sealed record Struck(params Mode[] Modes) : IInstrument
{
    /// <summary>Seconds a note at 440 Hz takes to fall by 60 dB.</summary>
    public double Ring { get; init; } = 1;
    /// <summary>How much sooner high notes die.</summary>
    public double Slope { get; init; } = 0.6;
    /// <summary>Seconds the mallet touches: long is soft and dull.</summary>
    public double Contact { get; init; } = 0.0006;
    /// <summary>How sharp a slack skin starts, as a share of its pitch.</summary>
    public double Glide { get; init; }
    /// <summary>The wooden or fleshy noise of the blow itself.</summary>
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
