namespace Harborside.Studio.Sound;

/// <summary>One take of an effect, with its own file.</summary>
public sealed class EffectTake(Effect effect, int take) : SoundWork
{
    public static IEnumerable<EffectTake> Of(Effect effect) =>
        Enumerable.Range(1, effect.Takes).Select(take => new EffectTake(effect, take));

    public override string Name => $"{effect.Name}-{take}";
    public override double TargetLoudness => effect.FileLoudness;

    public override Stereo Mix() => EffectMixer.Mix(effect, take);

    public override double Measure(Stereo sound) => Loudness.Loudest(sound);

    protected override void Store(string file, Stereo sound, float quality) => Ogg.Write(file, sound, quality, effect.Name);

    protected override object Describe() => new { take, effect.Recipe(take).Layers };
}
