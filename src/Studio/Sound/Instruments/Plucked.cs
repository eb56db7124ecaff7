namespace Harborside.Studio.Sound;

/// <summary>A resonance of the wooden body: its frequency, gain and bandwidth.</summary>
public readonly record struct Resonance(double Hertz, double Decibels, double Q);

/// <summary>
/// A plucked string (Karplus-Strong synthesis): a wave circulates in a delay line as long as one period, and loses energy in each cycle,
/// mostly in the treble. Two slightly different delay lines stand for the two directions in which a real string vibrates.
/// </summary>
public sealed record Plucked(params Resonance[] Body) : IInstrument
{
    /// <summary>In seconds: time in which the open string at 220 Hz decays by 60 dB.</summary>
    public double Ring { get; init; } = 3;
    /// <summary>How fast the higher partials decay: 0.1 for steel, 0.6 for nylon, 2 for gut that is plucked with a soft finger.</summary>
    public double Dullness { get; init; } = 0.6;
    /// <summary>Position at which the string is plucked, as a share of its length.</summary>
    public double Place { get; init; } = 0.18;
    /// <summary>In seconds: time that the finger needs to release the string. Longer sounds softer.</summary>
    public double Softness { get; init; } = 0.0006;
    /// <summary>In hertz: above this frequency the sound of the string decreases by 6 dB per octave.</summary>
    public double Corner { get; init; } = 400;
    /// <summary>In seconds: time in which a damped string becomes silent.</summary>
    public double Release { get; init; } = 0.12;

    public float[] Play(Tone tone)
    {
        var ring = Ring * Math.Pow(220 / tone.Frequency, 0.5);
        var sound = new float[Stereo.Samples(Math.Min(ring, tone.Seconds + Release) + 0.02)];
        AddPlane(sound, tone, 0.62, ring, 1.0002);
        AddPlane(sound, tone, 0.38, ring * 0.45, 0.9997);
        foreach (var wood in Body)
            Biquad.Peak(wood.Hertz, wood.Decibels, wood.Q).Run(sound);
        Diffuser.Run(sound, 31, 73, 127);
        Damp(sound, tone.Seconds);
        return sound;
    }

    private void AddPlane(float[] sound, Tone tone, double share, double ring, double detune)
    {
        double frequency = tone.Frequency * detune, period = Stereo.Rate / frequency, w = 2 * Math.PI / period;
        var (dull, gain) = Loss(frequency, ring, w);

        // The filter for the losses delays the wave too. The rest of the period consists of a delay of whole samples and a fraction, for
        // which there is an all-pass filter.
        var rest = period - Math.Atan2(dull * Math.Sin(w), 1 - dull * Math.Cos(w)) / w;
        var whole = (int)(rest - 0.4);
        var tune = Math.Sin((1 - rest + whole) * w / 2) / Math.Sin((1 + rest - whole) * w / 2);

        var pluck = Pluck(tone, period);
        var line = new double[whole];
        double lost = 0, before = 0, tuned = 0;
        for (int i = 0, at = 0; i < sound.Length; i++, at = at + 1 == whole ? 0 : at + 1)
        {
            var wave = line[at];
            tuned = tune * (wave - tuned) + before;
            before = wave;
            lost = gain * (1 - dull) * tuned + dull * lost;
            line[at] = lost + (i < pluck.Length ? pluck[i] : 0);
            sound[i] += (float)(line[at] * share);
        }
    }

    /// <summary>
    /// Returns the low-pass coefficient and the gain per cycle with which the fundamental decays in the given time. If the low-pass alone
    /// would make it decay faster, it is weakened.
    /// </summary>
    private (double Dull, double Gain) Loss(double frequency, double ring, double w)
    {
        double loss = Dullness * 220 / frequency, dull = (2 * loss + 1 - Math.Sqrt(4 * loss + 1)) / (2 * loss);
        var keep = Math.Pow(10, -3 / (frequency * ring));
        while (true)
        {
            var gain = keep * Math.Sqrt(1 - 2 * dull * Math.Cos(w) + dull * dull) / (1 - dull);
            if (gain <= 0.99995) return (dull, gain);
            dull *= 0.8;
        }
    }

    /// <summary>Returns the signal of plucking: a soft pulse, followed by its inverted reflection from the bridge.</summary>
    private float[] Pluck(Tone tone, double period)
    {
        var width = Math.Max(4, Stereo.Samples(Softness * Math.Pow(tone.Strength + 0.05, -0.5)));
        var back = Math.Max(2, (int)(period * Place));
        var pluck = new float[width + back + (int)(4 * Stereo.Rate / Corner)];
        for (var i = 0; i < width; i++)
        {
            var push = (1 - Math.Cos(2 * Math.PI * (i + 0.5) / width)) * tone.Strength * 12 / width;
            push *= 1 + 0.12 * Noise.Bell(tone.Random);
            pluck[i] += (float)push;
            pluck[i + back] -= (float)push;
        }
        double level = 0, follow = 1 - Math.Exp(-2 * Math.PI * Corner / Stereo.Rate);
        for (var i = 0; i < pluck.Length; i++)
            pluck[i] = (float)(level += follow * (pluck[i] * 4 - level));
        return pluck;
    }

    private void Damp(float[] sound, double seconds)
    {
        double level = 1, fall = Decibel.Fall(Release);
        for (var i = Stereo.Samples(seconds); i < sound.Length; i++, level *= fall)
            sound[i] *= (float)level;
        for (var i = 1; i <= Math.Min(480, sound.Length); i++)
            sound[^i] *= i / 480f;
    }
}
