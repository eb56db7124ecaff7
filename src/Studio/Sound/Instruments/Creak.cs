namespace Harborside.Studio.Sound;

/// <summary>
/// A creaking hinge: pulses whose rate moves from the note's frequency to another, filtered by the resonances of the wood.
/// </summary>
public sealed record Creak(double To, params Resonance[] Wood) : IInstrument
{
    public float[] Play(Tone tone)
    {
        var sound = new float[Stereo.Samples(tone.Seconds)];
        var wood = Array.ConvertAll(Wood, part => Biquad.BandPass(part.Hertz, part.Q));
        var gains = Array.ConvertAll(Wood, part => Decibel.ToGain(part.Decibels) * part.Q);
        double untilSlip = 0;
        for (var i = 0; i < sound.Length; i++, untilSlip--)
        {
            double share = (double)i / sound.Length, slip = 0, sum = 0;
            if (untilSlip <= 0)
            {
                var hertz = tone.Frequency * Math.Pow(To / tone.Frequency, share);
                untilSlip += Stereo.Rate / hertz * (1 + 0.12 * Noise.Bell(tone.Random));
                slip = 0.7 + 0.6 * tone.Random.NextDouble();
            }
            for (var part = 0; part < wood.Length; part++)
                sum += wood[part].Next(slip) * gains[part];
            sound[i] = (float)(sum * Math.Sin(Math.PI * share) * tone.Strength);
        }
        return sound;
    }
}
