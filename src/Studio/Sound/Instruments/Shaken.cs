namespace Harborside.Studio.Sound;

/// <summary>Shakers, tambourines and gravel: random collisions of many small grains.</summary>
public sealed record Shaken(params Resonance[] Shell) : IInstrument
{
    /// <summary>Collisions per second at the greatest strength.</summary>
    public double Grains { get; init; } = 2500;
    public double Rise { get; init; } = 0.02;
    public double Fall { get; init; } = 0.09;

    public float[] Play(Tone tone)
    {
        var sound = new float[Stereo.Samples(Rise + Fall * 1.3)];
        var shell = Array.ConvertAll(Shell, part => Biquad.BandPass(part.Hertz, part.Q));
        var gains = Array.ConvertAll(Shell, part => Decibel.ToGain(part.Decibels) * part.Q);
        var smooth = Biquad.LowPass(15000);
        double energy = tone.Strength, fall = Decibel.Fall(Fall), grain = 0, settle = Decibel.Fall(0.004);
        for (var i = 0; i < sound.Length; i++)
        {
            double time = (double)i / Stereo.Rate, swing = Math.Min(1, time / Rise);
            if (time > Rise) energy *= fall;
            if (tone.Random.NextDouble() < Grains / Stereo.Rate) grain += energy * swing * swing;
            double hit = grain * Noise.White(tone.Random), sum = 0;
            for (var part = 0; part < shell.Length; part++)
                sum += shell[part].Next(hit) * gains[part];
            sound[i] = (float)(smooth.Next(sum) * Math.Min(1, (sound.Length - i) / 240.0));
            grain *= settle;
        }
        return sound;
    }
}
