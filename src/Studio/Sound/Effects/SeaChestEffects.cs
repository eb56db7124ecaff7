namespace Harborside.Studio.Sound;

/// <summary>Sounds of the chest on new land, which glitters, falls, opens, closes and disappears.</summary>
public static class SeaChestEffects
{
    public static readonly Effect[] All =
    [
        new("chest-appear", -19, r => r
            .Play(new Slide(To: 1047), 349, 0.35, gain: 0.25, room: 0.3)
            .Notes("bell", "c6 d6 f6 a6", at: 0.08, step: 0.07, seconds: 0.4, strength: 0.4, to: 0.6, room: 0.4)),
        new("chest-hit-floor", -18, r => r.Clink(3, 0.06, 0.3, at: 0.06)
            .Notes("chest", "f3", strength: 0.95)
            .Notes("kick", "c2", strength: 0.9, gain: 1.3)
            .Notes("chest", "a3", at: 0.13, strength: 0.35)),
        // The lid takes a third of a second to open, then the coins follow.
        new("chest-collect", -18, r => r.Unlatch()
            .Air(0.4, 600, 3500, 0.8, at: 0.1, gain: 0.35)
            .Notes("marimba", "c5 f5 a5", at: 0.3, step: 0.07, strength: 0.7)
            .Notes("glockenspiel", "c6 f6 a6", at: 0.44, step: 0.07, strength: 0.55, room: 0.35)),
        new("chest-coins", -20, r => r.Clink(14, 0.045, 0.5)
            .Notes("chest", "f3 . g3 . f3", step: 0.11, strength: 0.35, to: 0.2, gain: 0.6)),
        new("chest-close", -20, r => r
            .Play(Phrases.Hinge(to: 45), 75, 0.22, gain: 0.35, room: 0.12)
            .Notes("chest", "f3 c4", at: 0.2, step: 0.07, strength: 0.8, to: 0.3)
            .Notes("tick", "f6", at: 0.27, strength: 0.5, room: 0.12, gain: 0.6)),
        new("chest-disappear", -22, r => r
            .Air(0.35, 2200, 400, 0.15, gain: 0.6)
            .Notes("bell", "a6 f6 d6 c6", step: 0.06, seconds: 0.3, strength: 0.5, to: 0.25, room: 0.4)),
    ];
}
