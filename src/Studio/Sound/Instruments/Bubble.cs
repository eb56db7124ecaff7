namespace Harborside.Studio.Sound;

/// <summary>An air bubble under water, whose pitch rises.</summary>
public sealed record Bubble : IInstrument
{
    public float[] Play(Tone tone)
    {
        var sound = new float[Stereo.Samples(tone.Seconds)];
        double phase = 0;
        for (var i = 0; i < sound.Length; i++)
        {
            var share = (double)i / sound.Length;
            phase += tone.Frequency * (1 + 0.35 * share * share) / Stereo.Rate;
            var loud = Math.Exp(-5 * share) * Math.Min(1, share * 25) * Math.Min(1, (1 - share) * 10);
            sound[i] = (float)(Math.Sin(2 * Math.PI * phase) * loud * tone.Strength);
        }
        return sound;
    }
}
