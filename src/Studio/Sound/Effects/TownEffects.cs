namespace Harborside.Studio.Sound;

/// <summary>Sounds of the harbour, the fire brigade and the thieves.</summary>
public static class TownEffects
{
    public static readonly Effect[] All =
    [
        new("fog-horn", -23, r => r
            .Notes("foghorn", "f2", seconds: 1.8, strength: 0.85, room: 0.5)
            .Notes("foghorn", "c3", at: 0.03, seconds: 1.7, strength: 0.6, pan: 0.15, room: 0.5, gain: 0.6), PlayedAt: 0.25),
        // The siren is a loop with a pause between two signals, where its seam is.
        new("catching-crooks-siren", -28, r => r
            .Notes("clarinet", "a4 d5 a4 d5", step: 0.45, seconds: 0.42, strength: 0.7, pan: -0.1, room: 0.4)
            .Notes("accordion", "a4 d5 a4 d5", step: 0.45, seconds: 0.42, strength: 0.5, pan: 0.1, room: 0.4, gain: 0.5), PlayedAt: 0.1),
        new("burning-buildings-siren", -18, r => r
            .Notes("accordion", "a4 d5 a4 d5", step: 0.42, seconds: 0.38, strength: 0.35, to: 0.85, pan: -0.35, room: 0.35)
            .Notes("trumpet", "a4 d5 a4 d5", step: 0.42, seconds: 0.38, strength: 0.3, to: 0.7, pan: -0.1, room: 0.35, gain: 0.3)
            .Notes("accordion", "a4 d5", at: 1.68, step: 0.42, seconds: 0.38, strength: 0.6, to: 0.25, pan: 0.45, room: 0.5)),
        new("water-splash", -19, WriteSplash, Takes: 2),
        new("tap-bucket", -21, r => r
            .Notes("bucket", r.Pick("f4", "g4", "a4"), strength: 0.7)
            .Notes("tick", "c6", strength: 0.4, gain: 0.4)
            .Play(new Bubble(), 620, 0.09, at: 0.06, gain: 0.25), Takes: 3),
        new("crook-grunt", -19, r => r
            .Play(new Grunt(Drop: 0.72), 120 + 25 * r.Random.NextDouble(), 0.24 + 0.06 * r.Random.NextDouble(), room: 0.15)
            .Notes("conga", "f3", at: 0.01, strength: 0.4, room: 0.1, gain: 0.35), Takes: 3, PlayedAt: 0.75),
        // Two short notes as a thank-you, the second one higher. The effect after it is a sigh, for a car that was sent the wrong way.
        new("car-horn", -20, r => r
            .Notes("accordion", r.Pick("f4 a4", "g4 c5", "a4 d5"), step: 0.17, seconds: 0.12, strength: 0.7, room: 0.25)
            .Notes("trumpet", r.Pick("f4 a4", "g4 c5", "a4 d5"), step: 0.17, seconds: 0.12, strength: 0.4, room: 0.25, gain: 0.35), Takes: 3),
        new("wrong-way", -21, r => r
            .Notes("accordion", "d4 c4", step: 0.3, seconds: 0.27, strength: 0.6, to: 0.4, room: 0.3)
            .Notes("clarinet", "a3 g3", step: 0.3, seconds: 0.27, strength: 0.4, to: 0.3, room: 0.3, gain: 0.4)),
    ];

    /// <summary>The impact on the water, the falling spray, bubbles and the last drops.</summary>
    private static void WriteSplash(EffectRecipe recipe)
    {
        var random = recipe.Random;
        recipe.Air(0.16, 1100, 2600, 0.12, gain: 0.9, q: 0.6)
            .Air(0.6, 3200, 900, 0.3, at: 0.06, gain: 0.55, pan: 0.2, q: 0.6)
            .Notes("conga", "f3", strength: 0.5, gain: 0.5);
        for (var i = 0; i < 26; i++)
        {
            double at = 0.05 + 0.75 * Math.Pow(random.NextDouble(), 1.4), hertz = 500 * Math.Pow(2, 2.2 * random.NextDouble());
            var pan = random.NextDouble() * 1.2 - 0.6;
            recipe.Play(new Bubble(), hertz, 0.03 + 35 / hertz, at, gain: 0.4 * (1 - at), pan: pan, room: 0.25);
        }
    }
}
