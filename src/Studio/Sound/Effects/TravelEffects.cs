namespace Harborside.Studio.Sound;

/// <summary>Sounds of things that fly past, and of leaving or reaching an island.</summary>
public static class TravelEffects
{
    public static readonly Effect[] All =
    [
        new("woosh", -23, r => r
            .Air(0.36 + 0.04 * r.Random.NextDouble(), 420, 2600, 0.55, pan: -0.45)
            .Air(0.36 + 0.04 * r.Random.NextDouble(), 700, 1900, 0.6, at: 0.06, pan: 0.45), Takes: 3),
        new("to-world-map", -20, r => r
            .Air(0.9, 300, 3600, 0.7, gain: 0.8, pan: -0.2, room: 0.35)
            .Notes("kalimba", "f4 a4 c5 d5 f5 a5 c6", at: 0.06, step: 0.085, strength: 0.5, to: 0.7, room: 0.35)
            .Notes("bell", "c6+f6", at: 0.7, seconds: 0.5, strength: 0.35, room: 0.45, gain: 0.5)),
        new("to-island", -20, r => r
            .Air(0.75, 3200, 350, 0.3, gain: 0.8, pan: 0.2, room: 0.35)
            .Notes("kalimba", "c6 a5 f5 d5 c5", at: 0.04, step: 0.085, strength: 0.6, to: 0.5, room: 0.35)
            .Notes("marimba", "f4+c5", at: 0.5, strength: 0.65)
            .Air(0.7, 1800, 600, 0.2, at: 0.52, gain: 0.35, pan: -0.3, q: 0.7)),
    ];
}
