namespace Harborside.Studio.Sound;

/// <summary>Brushes, cymbals and claps: filtered noise with an attack and a decay.</summary>
public sealed record Brushed(double Hertz, double Q) : IInstrument
{
    private const double BetweenHands = 0.009;

    public double Rise { get; init; } = 0.001;
    public double Ring { get; init; } = 0.12;
    /// <summary>For clapping people: number of short bursts before the last one.</summary>
    public int Hands { get; init; }
    /// <summary>Volume of the drum under the brush.</summary>
    public double Body { get; init; }
    public double BodyHertz { get; init; } = 190;

    public float[] Play(Tone tone)
    {
        var start = Hands * BetweenHands;
        var sound = new float[Stereo.Samples(start + Rise + Ring * 1.3)];
        AddNoise(sound, tone, start);
        if (Body > 0) AddBody(sound, tone);
        for (var i = 1; i <= 240; i++)
            sound[^i] *= i / 240f;
        return sound;
    }

    private void AddNoise(float[] sound, Tone tone, double start)
    {
        Biquad band = Biquad.BandPass(Hertz, Q), cut = Biquad.HighPass(Hertz * 0.5), smooth = Biquad.LowPass(14000);
        double fall = Decibel.Fall(Ring), shortFall = Decibel.Fall(0.02), level = tone.Strength;
        for (var i = 0; i < sound.Length; i++)
        {
            var time = (double)i / Stereo.Rate;
            if (time < start) level = tone.Strength * Math.Pow(shortFall, time % BetweenHands * Stereo.Rate);
            else if (time < start + Rise) level = tone.Strength * (time - start) / Rise;
            else level *= fall;
            sound[i] = (float)(smooth.Next(cut.Next(band.Next(Noise.White(tone.Random)))) * level * 2);
        }
    }

    private void AddBody(float[] sound, Tone tone)
    {
        double level = Body * tone.Strength, fall = Decibel.Fall(0.12), phase = 0;
        for (var i = 0; i < sound.Length; i++, level *= fall)
        {
            sound[i] += (float)(Math.Sin(phase) * level * Math.Min(1, i / 30.0));
            phase += 2 * Math.PI * BodyHertz * (1 + 0.25 * level) / Stereo.Rate;
        }
    }
}
