namespace Harborside.Studio.Sound;

/// <summary>Sounds of building: wood, stone and earth.</summary>
public static class BuildingEffects
{
    public static readonly Effect[] All =
    [
        new("place-road", -23, r => r
            .Notes("gravel", "c4 c4", step: 0.06, strength: 0.8, room: 0.08)
            .Notes("chest", "f4", at: 0.012, strength: 0.45, room: 0.08)
            .Notes("conga", "f3", at: 0.012, strength: 0.4, room: 0.08, gain: 0.5)
            .Notes("marimba", r.Pick("f4", "g4", "a4", "c5"), at: 0.012, strength: 0.45, room: 0.1, gain: 0.6), Takes: 4),
        new("place-building", -20, r => r
            .Notes("kick", "c2", strength: 0.75, room: 0.12, gain: 1.3)
            .Notes("chest", "f3", strength: 0.6, room: 0.12)
            .Notes("marimba", "f4 c5+f5", at: 0.01, step: 0.08, strength: 0.6)),
        new("lift-building", -22, r => r
            .Notes("woodblock", "f5", strength: 0.4, room: 0.1)
            .Notes("pizzicato", "f4 c5", step: 0.055, strength: 0.6, to: 0.8)
            .Air(0.2, 400, 1800, 0.7, gain: 0.4)),
        new("drop-building", -20, r => r
            .Notes("kick", "c2", strength: 0.8, room: 0.12, gain: 1.4)
            .Notes("conga", "f3", strength: 0.7)
            .Notes("marimba", r.Pick("f4+c5", "f4+a4"), at: 0.01, strength: 0.55, gain: 0.7)
            .Air(0.3, 1400, 350, 0.1, at: 0.01, gain: 0.35), Takes: 2),
        new("move-building", -25, r => r
            .Notes("brush", "c4", strength: 0.3, room: 0.08, gain: 0.4)
            .Notes("pizzicato", r.Pick("f4", "a4", "c5"), strength: 0.45, room: 0.1), Takes: 3),
        new("flip-building", -22, r => r
            .Air(0.2, 700, 2100, gain: 0.6)
            .Notes("pizzicato", "a4 d5", step: 0.1, strength: 0.65)
            .Notes("woodblock", "f5", at: 0.1, strength: 0.4, room: 0.1, gain: 0.6)),
        new("new-building", -19, r => r.Hammer(3, 0.11)
            .Notes("marimba", "f4 a4 c5 f5+a5", at: 0.34, step: 0.075, strength: 0.6, to: 0.85)
            .Notes("kick", "c2", at: 0.56, strength: 0.7, gain: 1.2)),
        new("construction-finished", -17, r => r.Hammer(2, 0.12)
            .Notes("marimba", "c5 f5 a5 c6", at: 0.26, step: 0.1, strength: 0.7, to: 0.9)
            .Notes("marimba", "f4+a4 . . f5+a5", at: 0.26, step: 0.1, strength: 0.55)
            .Notes("tambourine", "c4 . . c4", at: 0.26, step: 0.1, strength: 0.5, gain: 0.12)
            .Notes("glockenspiel", "f6+c7", at: 0.56, strength: 0.6, room: 0.3, gain: 0.6)
            .Notes("ukulele", "c5+f5+a5+c6", at: 0.56, seconds: 1, strength: 0.5, gain: 0.4)),
        new("upgrade-building", -18, r => r
            .Notes("marimba", "f4 g4 a4 c5 d5 f5", step: 0.065, strength: 0.55, to: 0.85)
            .Notes("kalimba", "f5 g5 a5 c6 d6 f6", at: 0.03, step: 0.065, strength: 0.45, to: 0.75)
            .Air(0.5, 400, 3800, 0.8, gain: 0.45)
            .Notes("bell", "f5+a5+c6+f6", at: 0.46, seconds: 0.7, strength: 0.5, room: 0.35, gain: 0.6)),
        new("speedup", -20, r => r
            .Notes("marimba", "f4 a4 c5", step: 0.09, strength: 0.6)
            .Notes("marimba", "f5 a5 c6 f6", at: 0.26, step: 0.055, strength: 0.65, to: 0.9)
            .Air(0.55, 500, 4200, 0.85, gain: 0.5)),
        new("demolish", -18, r => r.Crumble()
            .Notes("marimba", "c5 a4 f4 d4 c4", at: 0.08, step: 0.09, strength: 0.6, to: 0.4, gain: 0.6)),
        new("scenery-destroy", -21, r => r
            .Notes("leaves", "c4 c4 c4", step: 0.07, strength: 0.6, to: 0.35, room: 0.12, gain: 0.4)
            .Notes("woodblock", "c5", at: 0.03, strength: 0.6, room: 0.12)
            .Notes("pizzicato", r.Pick("c5 f5", "a4 d5"), at: 0.12, step: 0.06, strength: 0.55), Takes: 2),
    ];

    private static EffectRecipe Hammer(this EffectRecipe recipe, int blows, double step)
    {
        for (var i = 0; i < blows; i++)
        {
            recipe.Notes("chest", "f4", i * step, strength: 0.6 + 0.1 * i, pan: -0.15, room: 0.15)
                .Notes("tick", "c6", i * step, strength: 0.35, pan: -0.15, gain: 0.5);
        }
        return recipe;
    }

    /// <summary>Adds a few heavy stones, many light ones, then dust.</summary>
    private static EffectRecipe Crumble(this EffectRecipe recipe)
    {
        for (var i = 0; i < 6; i++)
        {
            double at = 0.09 * i + 0.05 * recipe.Random.NextDouble(), force = 0.85 - 0.1 * i, pan = recipe.Random.NextDouble() - 0.5;
            recipe.Notes("timpani", i % 2 == 0 ? "f2" : "c3", at, strength: force, pan: pan, gain: 0.8)
                .Notes("gravel", "c4", at, strength: force, pan: -pan, room: 0.15, gain: 0.6);
        }
        return recipe.Air(0.9, 1600, 250, 0.2, at: 0.1, gain: 0.45);
    }
}
