namespace Harborside.Studio.Sound;

/// <summary>Sounds of buttons and popups, short and soft.</summary>
public static class InterfaceEffects
{
    public static readonly Effect[] All =
    [
        new("button-click", -25, r => r
            .Notes("tap", "c6", strength: 0.7, room: 0.04)
            .Notes("tick", r.Pick("f7", "d7", "g7"), strength: 0.5, room: 0.03), Takes: 3),
        new("click", -25, r => r
            .Notes("tap", "a5", strength: 0.6, room: 0.04)
            .Notes("woodblock", r.Pick("f5", "d5", "g5"), strength: 0.35, room: 0.04, gain: 0.6), Takes: 3),
        new("toggle-click", -24, r => r
            .Notes("tap", r.Pick("f5 c6", "g5 c6"), step: 0.06, strength: 0.7, room: 0.05)
            .Notes("tick", "f7 f7", step: 0.06, strength: 0.5, room: 0.03), Takes: 2),
        new("popup-open", -23, r => r
            .Air(0.22, 500, 2600, 0.6, gain: 0.5)
            .Notes("marimba", "f5 a5 c6", at: 0.05, step: 0.045, strength: 0.5, to: 0.75)),
        new("popup-close", -24, r => r
            .Air(0.2, 2400, 500, 0.3, gain: 0.5)
            .Notes("marimba", "c6 f5", at: 0.02, step: 0.055, strength: 0.6, to: 0.45)),
        new("capture-photo", -22, r => r
            .Notes("tick", "a6", strength: 0.8, room: 0.08)
            .Notes("clap", "c5", at: 0.004, strength: 0.25, room: 0.08)
            .Notes("tick", "f6", at: 0.085, strength: 0.9, room: 0.08)
            .Notes("woodblock", "f4", at: 0.087, strength: 0.5, room: 0.08, gain: 0.6)),
    ];
}
