namespace Harborside.Studio.Sound;

/// <summary>Sounds of the treasure chest on its own screen: it lands, something knocks inside, it opens and shows its contents.</summary>
public static class TreasureChestEffects
{
    public static readonly Effect[] All =
    [
        new("treasure-chest-enter", -18, r => r.Clink(4, 0.05, 0.3, at: 0.36)
            .Air(0.34, 2600, 400, 0.8, gain: 0.5, room: 0.3)
            .Notes("kick", "c2", at: 0.3, strength: 0.9, gain: 1.3)
            .Notes("chest", "f3 . a3", at: 0.3, step: 0.07, strength: 0.9, to: 0.35)),
        new("treasure-chest-idle-wiggle", -24, r => r.Clink(2, 0.08, 0.2, at: 0.05)
            .Notes("chest", r.Pick("a3 f3 a3", "g3 a3 f3"), step: 0.085, strength: 0.4, to: 0.3), Takes: 2),
        new("treasure-chest-shake", -21, r => r.Clink(7, 0.065, 0.35)
            .Notes("chest", "f3 a3 f3 a3 g3 c4", step: 0.075, strength: 0.4, to: 0.75)),
        new("treasure-chest-tap1", -20, r => WriteTap(r, "f3", "f4")),
        new("treasure-chest-tap2", -19.5, r => WriteTap(r, "g3", "a4")),
        new("treasure-chest-tap3", -19, r => WriteTap(r, "a3", "c5")),
        new("treasure-chest-open-tap", -20, r => r
            .Play(new Bubble(), 390, 0.09, gain: 0.8, room: 0.1)
            .Notes("chest", "c4", strength: 0.5, room: 0.12)
            .Air(0.35, 700, 3200, 0.35, at: 0.02, gain: 0.35)
            .Notes("kalimba", r.Pick("f5 a5 c6", "a5 c6 f6"), at: 0.04, step: 0.05, strength: 0.5, to: 0.65), Takes: 2),
        new("treasure-chest-burst-open", -17, r => r.Unlatch()
            .Notes("horn", "c4+f4+a4", at: 0.2, seconds: 0.9, strength: 0.5, room: 0.4, gain: 0.3)
            .Notes("glockenspiel", "c6 f6 a6 c7", at: 0.24, step: 0.08, strength: 0.45, to: 0.65, room: 0.35)
            .Notes("triangle", "f7", at: 0.24, strength: 0.3, gain: 0.15)),
        new("treasure-chest-burst-open2", -16, r => r.Unlatch().Clink(6, 0.05, 0.35, at: 0.3)
            .Notes("kick", "c2", at: 0.21, strength: 0.8, gain: 1.1)
            .Notes("trumpet", "f4+a4+c5", at: 0.22, seconds: 1, strength: 0.65, room: 0.4, gain: 0.3)
            .Notes("strings", "f4+c5+a5", at: 0.2, seconds: 1, strength: 0.5, room: 0.4, gain: 0.2)
            .Notes("glockenspiel", "f6 a6 c7 f7", at: 0.26, step: 0.07, strength: 0.5, to: 0.7, room: 0.35)
            .Notes("crash", "c4", at: 0.22, strength: 0.4, gain: 0.15)),
        new("treasure-chest-item-drop", -21, r => r
            .Play(new Slide(To: 523), 1047, 0.16, gain: 0.3)
            .Notes("marimba", r.Pick("c5 f5", "a4 d5"), at: 0.15, step: 0.09, strength: 0.7, to: 0.4)
            .Notes("conga", "c4 f4", at: 0.15, step: 0.09, strength: 0.5, to: 0.25, gain: 0.6), Takes: 2),
        new("treasure-chest-close", -19, r => r
            .Play(Phrases.Hinge(to: 38), 70, 0.28, gain: 0.35, room: 0.15)
            .Notes("kick", "c2", at: 0.26, strength: 0.7)
            .Notes("chest", "f3 c4", at: 0.26, step: 0.08, strength: 0.9, to: 0.3)
            .Notes("tick", "c6", at: 0.34, strength: 0.6, room: 0.15, gain: 0.6)),
        new("treasure-chest-leave-regular", -21, r => r
            .Notes("chest", "a3 c4", step: 0.06, strength: 0.5, to: 0.3)
            .Air(0.5, 500, 3400, 0.4, at: 0.06, gain: 0.8, room: 0.3)
            .Notes("pizzicato", "c5 f5 a5", at: 0.08, step: 0.06, strength: 0.55, to: 0.35)),
    ];

    /// <summary>The chest opens after three clicks; this is the sound of one of them.</summary>
    private static void WriteTap(EffectRecipe recipe, string wood, string note) => recipe.Clink(2, 0.05, 0.25, at: 0.04)
        .Notes("chest", wood, strength: 0.75)
        .Notes("tick", "c6", strength: 0.3, gain: 0.4)
        .Notes("marimba", note, at: 0.02, strength: 0.5, gain: 0.6);
}
