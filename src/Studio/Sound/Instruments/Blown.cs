namespace Harborside.Studio.Sound;

/// <summary>
/// Flutes, clarinets and horns by additive synthesis: harmonics that get brighter with the loudness, delayed vibrato, and the noise of
/// breath. Harmonics that would cause aliasing are left out.
/// </summary>
public sealed record Blown(params double[] Harmonics) : IInstrument
{
    /// <summary>How much the higher harmonics depend on the loudness: high for brass, low for flutes.</summary>
    public double Edge { get; init; } = 0.25;
    public double Breath { get; init; } = 0.02;
    public double Attack { get; init; } = 0.05;
    public double Release { get; init; } = 0.09;
    /// <summary>Depth of the vibrato in cents.</summary>
    public double Vibrato { get; init; } = 10;
    public double Rate { get; init; } = 5.1;
    /// <summary>In cents: how far below its pitch a new note starts.</summary>
    public double Scoop { get; init; } = 18;

    public float[] Play(Tone tone)
    {
        var sound = new float[Stereo.Samples(tone.Seconds + Release)];
        Biquad air = Biquad.BandPass(tone.Frequency * 2, 1.5), tube = Biquad.BandPass(tone.Frequency, 9);
        double rate = Rate * (0.94 + 0.12 * tone.Random.NextDouble()), phase = tone.Random.NextDouble(), swing = tone.Random.NextDouble();
        double waver = 0, calm = 1 - Math.Exp(-2 * Math.PI * 3 / Stereo.Rate);
        var count = Math.Min(Harmonics.Length, (int)(17000 / tone.Frequency));
        for (var i = 0; i < sound.Length; i++)
        {
            double time = (double)i / Stereo.Rate, force = Force(time, tone);
            double late = Math.Clamp((time - 0.18) / 0.35, 0, 1), vibrato = Math.Sin(2 * Math.PI * (rate * time + swing)) * late;
            waver += calm * (Noise.White(tone.Random) * 260 - waver);
            var cents = Vibrato * vibrato + waver - (tone.Slurred ? 0 : Scoop * Math.Exp(-time / 0.025));
            phase += tone.Frequency * (1 + cents * Pitch.Cent) / Stereo.Rate;
            double loud = force * (1 + 0.09 * vibrato + 0.02 * waver), chiff = tone.Slurred ? 0 : 2.5 * Math.Exp(-time / 0.03);
            double hiss = Noise.White(tone.Random), rush = (air.Next(hiss) + 2 * tube.Next(hiss)) * Breath * (loud + chiff * force);
            sound[i] = (float)(Sum(phase, loud, count) + rush);
        }
        return sound;
    }

    private double Force(double time, Tone tone)
    {
        var attack = tone.Slurred ? Attack * 0.6 : Attack * (1.3 - 0.5 * tone.Strength);
        double rise = Math.Min(1, time / attack), left = Math.Clamp((tone.Seconds + Release - time) / Release, 0, 1);
        var settle = 0.86 + 0.14 * Math.Exp(-time / 0.25);
        return Smooth(rise) * Smooth(left) * settle * tone.Strength;
    }

    /// <summary>Returns the sum of the harmonics, computed by the recurrence sin(nx) = 2 cos(x) sin((n-1)x) - sin((n-2)x).</summary>
    private double Sum(double phase, double loud, int count)
    {
        double angle = 2 * Math.PI * (phase - Math.Floor(phase)), twice = 2 * Math.Cos(angle);
        double before = 0, now = Math.Sin(angle), sum = 0, bright = Math.Pow(loud + 1e-6, Edge), level = loud;
        for (var h = 0; h < count; h++, level *= bright)
        {
            sum += now * Harmonics[h] * level;
            (before, now) = (now, twice * now - before);
        }
        return sum;
    }

    private static double Smooth(double x) => x * x * (3 - 2 * x);
}
