namespace Harborside.Studio.Sound;

/// <summary>A comic voice without words: vocal cords, filtered by a mouth that closes.</summary>
public sealed record Grunt(double Drop) : IInstrument
{
    public float[] Play(Tone tone)
    {
        var sound = new float[Stereo.Samples(tone.Seconds)];
        var cords = Wave.Of(WaveShape.Saw, tone.Frequency);
        SweptFilter throat = new(), mouth = new(), nose = new();
        nose.Tune(2450, 8);
        double phase = 0;
        for (var i = 0; i < sound.Length; i++)
        {
            double time = (double)i / Stereo.Rate, share = (double)i / sound.Length, closed = Math.Clamp((share - 0.45) / 0.3, 0, 1);
            phase += tone.Frequency * Math.Pow(Drop, share) * (1 + 0.02 * Math.Sin(time * 150)) / Stereo.Rate;
            throat.Tune(620 - 340 * closed, 5);
            mouth.Tune(1080 - 200 * closed, 7);
            var source = cords.At(phase) + 0.12 * Noise.White(tone.Random) * (1 - closed);
            var voice = throat.Next(source).Band + 0.6 * mouth.Next(source).Band * (1 - 0.8 * closed)
                + 0.25 * nose.Next(source).Band * (1 - 0.9 * closed);
            sound[i] = (float)(voice * Math.Min(1, share * 12) * Math.Min(1, (1 - share) * 4) * tone.Strength);
        }
        return sound;
    }
}
