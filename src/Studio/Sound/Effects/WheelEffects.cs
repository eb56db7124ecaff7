namespace Harborside.Studio.Sound;

/// <summary>Sounds of the wheel of fortune: a leather stop that hits wooden pegs, and short pieces of music.</summary>
public static class WheelEffects
{
    public static readonly Effect[] All =
    [
        new("wheel-of-fortune-tick", -25, r => r
            .Notes("tap", "a5", strength: 0.6 + 0.1 * r.Random.NextDouble(), room: 0.04)
            .Notes("tick", r.Pick("d7", "c7", "f7"), strength: 0.5, room: 0.03), Takes: 3),
        new("wheel-of-fortune-success", -16, r => r
            .Notes("trumpet", "c5 c5 f5+a5", step: 0.12, seconds: 0.1, strength: 0.7, room: 0.3, gain: 0.35)
            .Notes("trumpet", "f5+a5", at: 0.34, seconds: 0.5, strength: 0.8, room: 0.3, gain: 0.35)
            .Notes("marimba", "c5 c5 f5 a5 c6 f6", step: 0.115, strength: 0.7, to: 0.85)
            .Notes("snare", "c4 c4 c4", step: 0.12, strength: 0.45, gain: 0.5)
            .Notes("tambourine", "c4 . c4 . c4", at: 0.24, step: 0.115, strength: 0.6, gain: 0.12)
            .Notes("kick", "c2 . c2", step: 0.12, strength: 0.7, gain: 1.2)),
        new("wheel-of-fortune-collect", -18, r => r.Clink(5, 0.06, 0.45)
            .Notes("marimba", "f5 a5 d6 c6", step: 0.08, strength: 0.7)
            .Notes("glockenspiel", "f6+c7", at: 0.32, strength: 0.5, room: 0.3)),
    ];
}
