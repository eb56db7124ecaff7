namespace Harborside.Studio.Sound;

/// <summary>Sounds for celebrations. They quote the first notes of the overture (c f g a c).</summary>
public static class Fanfares
{
    public static readonly Effect[] All =
    [
        new("splash-tessaro", -18, r => r
            .Air(2.2, 500, 1500, 0.4, gain: 0.25, pan: -0.3, room: 0.4, q: 0.6)
            .Notes("marimba", "c4 f4 g4 a4 . c5", at: 0.35, step: 0.16, strength: 0.6, to: 0.75, room: 0.3)
            .Notes("bell", "c5 f5 g5 a5 . c6", at: 0.35, step: 0.16, seconds: 0.5, strength: 0.4, room: 0.4, gain: 0.4)
            .Notes("pad", "f3+c4+a4", at: 0.3, seconds: 1.6, strength: 0.6, room: 0.4, gain: 0.3)
            .Notes("bass", "f2", at: 1.15, seconds: 0.9, strength: 0.6)),
        new("splash-screen", -18, r => r
            .Air(0.7, 700, 4000, 0.8, gain: 0.3, room: 0.3)
            .Notes("ukulele", "c4+f4+a4+c5", at: 0.5, seconds: 1.2, strength: 0.7)
            .Notes("kalimba", "f5 a5 c6 f6", at: 0.52, step: 0.08, strength: 0.6, room: 0.3)
            .Notes("flute", "a5 c6", at: 0.84, step: 0.2, seconds: 0.5, strength: 0.5, room: 0.35, gain: 0.25)),
        new("show-reward", -16, r => r
            .Notes("marimba", "c4 f4 c4 f4 c4 f4 c4 f4 c4 f4", step: 0.055, strength: 0.25, to: 0.7, room: 0.3)
            .Air(0.66, 700, 5200, 0.88, gain: 0.25, room: 0.3)
            .Notes("bell", "f5+a5+c6+f6", at: 0.58, seconds: 0.9, strength: 0.55, room: 0.35, gain: 0.5)
            .Notes("glockenspiel", "f6 a6 c7", at: 0.58, step: 0.07, strength: 0.55, room: 0.35)
            .Notes("horn", "a3+c4+f4", at: 0.56, seconds: 0.6, strength: 0.6, room: 0.4, gain: 0.25)),
        new("succes-pling", -17, r => r
            .Notes("marimba", "c5 f5 a5 c6", step: 0.09, strength: 0.7, to: 0.85)
            .Notes("horn", "f4+a4+c5", at: 0.27, seconds: 0.6, strength: 0.6, room: 0.4, gain: 0.25)
            .Notes("ukulele", "c5+f5+a5+c6", at: 0.27, seconds: 0.8, strength: 0.55, gain: 0.4)
            .Notes("glockenspiel", "f6 c7", at: 0.27, step: 0.09, strength: 0.55, room: 0.35, gain: 0.7)),
        new("quest-complete", -16, r => r
            .Notes("marimba", "c5 f5 g5 a5 . c6", step: 0.115, strength: 0.75, to: 0.9)
            .Notes("flute", "a5", at: 0.345, seconds: 0.2, strength: 0.6, room: 0.35, gain: 0.3)
            .Notes("flute", "c6", at: 0.575, seconds: 0.7, strength: 0.7, room: 0.35, gain: 0.3)
            .Notes("ukulele", "c5+f5+a5", seconds: 0.3, strength: 0.5, gain: 0.4)
            .Notes("ukulele", "c5+f5+a5+c6", at: 0.575, seconds: 1, strength: 0.6, gain: 0.4)
            .Notes("bass", "f2 . . . . f2", step: 0.115, seconds: 0.5, strength: 0.7)
            .Notes("glockenspiel", "f6+c7", at: 0.575, strength: 0.5, room: 0.35, gain: 0.7)),
        new("level-up", -14, WriteLevelUp),
    ];

    private static void WriteLevelUp(EffectRecipe recipe)
    {
        const double Beat = 0.15;
        recipe
            .Notes("trumpet", "c5 f5 g5", step: Beat, seconds: 0.13, strength: 0.7, room: 0.32, gain: 0.4)
            .Notes("trumpet", "a5", 3 * Beat, seconds: 0.4, strength: 0.8, room: 0.32, gain: 0.4)
            .Notes("trumpet", "c6", 6 * Beat, seconds: 1.3, strength: 0.85, room: 0.32, gain: 0.4)
            .Notes("horn", "f4+a4", 3 * Beat, seconds: 0.4, strength: 0.7, room: 0.4, gain: 0.35)
            .Notes("horn", "f4+a4", 6 * Beat, seconds: 1.3, strength: 0.75, room: 0.4, gain: 0.35)
            .Notes("strings", "f4+c5+f5+a5", 6 * Beat, seconds: 1.2, strength: 0.6, room: 0.4, gain: 0.2)
            .Notes("bass", "f2 . . d3 . . f2", step: Beat, seconds: 0.5, strength: 0.8)
            .Notes("timpani", "c3 . . c3 . c3 f2", step: Beat, strength: 0.6, to: 0.9, room: 0.3, gain: 0.7)
            .Notes("snare", "c4 . . c4 c4 c4 c4", step: Beat, strength: 0.5, gain: 0.4)
            .Notes("crash", "c4", 6 * Beat, strength: 0.6, gain: 0.25)
            .Notes("glockenspiel", "f6 a6 c7 f7", 6 * Beat, 0.075, strength: 0.5, to: 0.65, room: 0.35, gain: 0.7)
            .Notes("marimba", "c5 f5 g5 a5 . . c6", step: Beat, strength: 0.7);
    }
}
