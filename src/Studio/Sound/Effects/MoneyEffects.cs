namespace Harborside.Studio.Sound;

/// <summary>Sounds for cash, gold and other rewards.</summary>
public static class MoneyEffects
{
    public static readonly Effect[] All =
    [
        new("collect-coins-cash", -20, r => r.Clink(4, 0.05, 0.55).Rustle(2, 0.07)
            .Notes("glockenspiel", r.Pick("c6 f6", "a5 d6", "f5 c6"), at: 0.03, step: 0.08, strength: 0.6, gain: 0.7), Takes: 3),
        new("coins-cash-spent", -22, r => r.Clink(3, 0.07, 0.45)
            .Notes("kalimba", r.Pick("c6 a5 f5", "d6 c6 a5"), at: 0.02, step: 0.075, strength: 0.65, to: 0.5)
            .Notes("chest", "f3", at: 0.19, strength: 0.4, gain: 0.5), Takes: 2),
        new("collect-xp", -20, r => r
            .Notes("bell", r.Pick("f5 a5 c6 d6 f6", "f5 g5 a5 c6 f6"), step: 0.05, seconds: 0.35, strength: 0.45, to: 0.75, room: 0.3)
            .Notes("glockenspiel", "f6 c7", at: 0.2, step: 0.06, strength: 0.4, room: 0.35, gain: 0.5), Takes: 2),
        // The game plays it three times in a row with a quarter of a second between them. The takes form a chord in any order.
        new("reward-pling", -21, r => r
            .Notes("bell", r.Pick("f6", "a6", "c7"), seconds: 0.4, strength: 0.5, room: 0.25)
            .Notes("kalimba", r.Pick("f5", "a5", "c6"), strength: 0.6, room: 0.2), Takes: 3),
        new("currency-fountain", -19, WriteFountain),
        new("iap-completed", -17, r => r.Clink(3, 0.05, 0.35, at: 0.18)
            .Notes("bell", "c6", seconds: 0.6, strength: 0.6, room: 0.3)
            .Notes("marimba", "f4+a4 . c5+f5 . a5+c6", at: 0.16, step: 0.09, strength: 0.6, to: 0.8)
            .Notes("ukulele", "c5+f5+a5+c6", at: 0.52, seconds: 1, strength: 0.55, gain: 0.4)
            .Notes("glockenspiel", "f6+c7", at: 0.52, strength: 0.5, room: 0.35, gain: 0.6)),
    ];

    private static EffectRecipe Rustle(this EffectRecipe recipe, int notes, double step)
    {
        for (var i = 0; i < notes; i++)
        {
            var force = 0.45 + 0.3 * recipe.Random.NextDouble();
            recipe.Notes("paper", "c5", i * step, strength: force, pan: 0.2 - 0.1 * i, room: 0.12, gain: 0.35);
        }
        return recipe;
    }

    /// <summary>Two seconds of coins that jump up, fall with five notes and come to rest.</summary>
    private static void WriteFountain(EffectRecipe recipe)
    {
        const double Length = 1.9;
        string[] scale = ["f5", "g5", "a5", "c6", "d6", "f6", "g6", "a6", "c7"];
        var random = recipe.Random;
        for (double at = 0; at < Length; at += 0.045 + 0.03 * random.NextDouble())
        {
            var height = Math.Sin(Math.PI * Math.Min(1, at / Length + 0.12));
            var note = Math.Clamp((int)(height * 7 + random.Next(3) - 1), 0, scale.Length - 1);
            recipe.Notes("kalimba", scale[note], at, strength: 0.35 + 0.35 * height, pan: random.NextDouble() * 1.4 - 0.7, room: 0.28);
            if (random.Next(3) == 0) recipe.Clink(1, 0, 0.4, at);
        }
        recipe.Notes("glockenspiel", "f6+c7", Length + 0.05, strength: 0.5, room: 0.35);
    }
}
