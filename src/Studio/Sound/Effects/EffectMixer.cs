namespace Harborside.Studio.Sound;

/// <summary>Mixes the layers of an effect with the same reverb as the music, and sets its loudness.</summary>
public static class EffectMixer
{
    /// <summary>In seconds: maximum length of the reverb after the last layer.</summary>
    private const double Tail = 1.7;
    /// <summary>
    /// In seconds: silence before the first layer. The codec blurs attacks a little, and a file that begins with one would click.
    /// </summary>
    private const double Start = 0.004;
    private const double MinSeconds = 0.08, FadeOut = 0.06;
    /// <summary>Relative to the highest peak: below this level the end of a sound is inaudible.</summary>
    private const double Silence = 0.0025;
    /// <summary>
    /// In decibels: maximum peak, which leaves room for several effects at once, and the higher limit for effects that the game plays
    /// quietly.
    /// </summary>
    private const double Ceiling = -4, MaxCeiling = -1;

    public static Stereo Mix(Effect effect, int take)
    {
        var sound = Trim(Play(effect.Recipe(take).Layers, take));
        var ceiling = Math.Min(MaxCeiling, Ceiling - Decibel.FromGain(effect.PlayedAt));
        Mastering.Finish(sound, effect.FileLoudness - Loudness.Loudest(sound), ceiling);
        return sound;
    }

    private static Stereo Play(IReadOnlyList<Layer> layers, int take)
    {
        var sounds = layers.Select((layer, index) => (Layer: layer, Sound: layer.Instrument.Play(
            new Tone(layer.Frequency, layer.Seconds, layer.Strength, false, new Random(take + index * 97))))).ToList();
        var end = sounds.Max(played => played.Layer.At + (double)played.Sound.Length / Stereo.Rate);
        Stereo mix = new(Stereo.Samples(Start + end + Tail)), send = new(mix.Length);
        foreach (var (layer, sound) in sounds)
        {
            mix.Add(sound, Stereo.Samples(Start + layer.At), layer.Gain, layer.Pan);
            send.Add(sound, Stereo.Samples(Start + layer.At), layer.Gain * layer.Room, layer.Pan);
        }
        mix.Add(Reverb.Answer(send), 1);
        foreach (var side in mix.Sides)
            Biquad.HighPass(45).Run(side);
        return mix;
    }

    /// <summary>Cuts the sound where it becomes inaudible, with a short fade.</summary>
    private static Stereo Trim(Stereo sound)
    {
        double Level(int i) => Math.Max(Math.Abs(sound.Left[i]), Math.Abs(sound.Right[i]));
        var floor = Enumerable.Range(0, sound.Length).Max(Level) * Silence;
        int last = sound.Length - 1, fade = Stereo.Samples(FadeOut);
        while (Level(last) < floor) last--;
        var trimmed = sound.Slice(0, Math.Max(Math.Min(last + fade, sound.Length), Stereo.Samples(MinSeconds)));
        foreach (var side in trimmed.Sides)
        {
            for (var i = 0; i < fade; i++)
                side[^(i + 1)] *= (float)i / fade;
        }
        return trimmed;
    }
}
