namespace Harborside.Studio.Sound;

/// <summary>A soft whistling tone that moves from the note's frequency to another.</summary>
public sealed record Slide(double To) : IInstrument
{
    public float[] Play(Tone tone)
    {
        var sound = new float[Stereo.Samples(tone.Seconds)];
        double phase = 0;
        for (var i = 0; i < sound.Length; i++)
        {
            double share = (double)i / sound.Length, angle = 2 * Math.PI * phase;
            phase += tone.Frequency * Math.Pow(To / tone.Frequency, share) / Stereo.Rate;
            sound[i] = (float)((Math.Sin(angle) + 0.2 * Math.Sin(2 * angle)) * Math.Sin(Math.PI * Math.Sqrt(share)) * 0.6 * tone.Strength);
        }
        return sound;
    }
}
