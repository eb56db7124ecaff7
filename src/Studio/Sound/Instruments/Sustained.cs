namespace Harborside.Studio.Sound;

/// <summary>Pads, strings and accordions: several slightly detuned waves, filtered by the resonances of the body and a low-pass.</summary>
public sealed record Sustained(WaveShape Shape, params Resonance[] Body) : IInstrument
{
    public int Voices { get; init; } = 4;
    /// <summary>In cents: difference between the highest and the lowest voice.</summary>
    public double Spread { get; init; } = 14;
    public double Attack { get; init; } = 0.35;
    public double Release { get; init; } = 0.7;
    /// <summary>Frequency up to which the low-pass opens: a constant in hertz, plus a multiple of the note's frequency.</summary>
    public double Cutoff { get; init; } = 900;
    public double Follow { get; init; } = 1.5;
    /// <summary>Depth of the vibrato in cents.</summary>
    public double Vibrato { get; init; } = 3;

    public float[] Play(Tone tone)
    {
        var sound = new float[Stereo.Samples(tone.Seconds + Release)];
        var wave = Wave.Of(Shape, tone.Frequency);
        for (var voice = 0; voice < Voices; voice++)
            AddVoice(sound, wave, tone, voice);
        foreach (var wood in Body)
            Biquad.Peak(wood.Hertz, wood.Decibels, wood.Q).Run(sound);
        Soften(sound, tone);
        return sound;
    }

    private void AddVoice(float[] sound, Wave wave, Tone tone, int voice)
    {
        double offset = Voices == 1 ? 0 : (double)voice / (Voices - 1) - 0.5, phase = tone.Random.NextDouble();
        double rate = 4.4 + tone.Random.NextDouble(), swing = tone.Random.NextDouble(), level = 1 / Math.Sqrt(Voices);
        for (var i = 0; i < sound.Length; i++)
        {
            var cents = Spread * offset + Vibrato * Math.Sin(2 * Math.PI * (rate * i / Stereo.Rate + swing));
            phase += tone.Frequency * (1 + cents * Pitch.Cent) / Stereo.Rate;
            sound[i] += (float)(wave.At(phase) * level);
        }
    }

    /// <summary>Applies the low-pass. It opens with the attack and then varies slightly.</summary>
    private void Soften(float[] sound, Tone tone)
    {
        var rumble = Biquad.HighPass(tone.Frequency * 0.6);
        var filter = new SweptFilter();
        double drift = tone.Random.NextDouble(), open = Cutoff + Follow * tone.Frequency;
        for (var i = 0; i < sound.Length; i++)
        {
            double time = (double)i / Stereo.Rate, loud = Swell(time, tone);
            if (i % 32 == 0) filter.Tune(open * (0.55 + 0.45 * loud) * (1 + 0.12 * Math.Sin(2 * Math.PI * (0.21 * time + drift))), 0.75);
            sound[i] = (float)(filter.Next(rumble.Next(sound[i])).Low * loud * tone.Strength);
        }
    }

    private double Swell(double time, Tone tone)
    {
        var attack = tone.Slurred ? Attack * 0.5 : Attack;
        double rise = Math.Min(1, time / attack), left = Math.Clamp((tone.Seconds + Release - time) / Release, 0, 1);
        return Math.Sin(rise * Math.PI / 2) * left * left;
    }
}
