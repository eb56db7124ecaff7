namespace Harborside.Studio.Sound;

/// <summary>Wind noise that moves from the note's frequency to another.</summary>
public sealed record Gust(double To) : IInstrument
{
    /// <summary>Position of the greatest loudness: 0 is the start, 1 the end.</summary>
    public double Crest { get; init; } = 0.5;
    /// <summary>How narrow the band of noise is.</summary>
    public double Q { get; init; } = 1.2;

    public float[] Play(Tone tone)
    {
        var sound = new float[Stereo.Samples(tone.Seconds)];
        var filter = new SweptFilter();
        for (var i = 0; i < sound.Length; i++)
        {
            double share = (double)i / sound.Length, rise = Math.Min(1, share / Crest), fall = Math.Min(1, (1 - share) / (1 - Crest));
            filter.Tune(tone.Frequency * Math.Pow(To / tone.Frequency, share), Q);
            var loud = Math.Sin(rise * fall * Math.PI / 2);
            sound[i] = (float)(filter.Next(Noise.White(tone.Random)).Band * loud * loud * tone.Strength);
        }
        return sound;
    }
}
