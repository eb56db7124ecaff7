namespace Harborside.Studio.Sound;

/// <summary>All instruments by name, with their settings.</summary>
public static class Orchestra
{
    private static readonly Resonance[] SmallBody = [new(240, 5, 2), new(420, 4, 2.5), new(720, 3, 2), new(2300, 2, 0.8)];
    private static readonly Resonance[] GuitarBody = [new(105, 5, 2.5), new(205, 4, 3), new(390, 2, 2), new(2600, 1, 0.8)];
    private static readonly Resonance[] BassBody = [new(62, 3, 1.5), new(110, 4, 2), new(240, 3, 1.5), new(900, 3, 0.9)];
    private static readonly Resonance[] ViolinBody = [new(280, 6, 3), new(470, 5, 3), new(950, 3, 2), new(2400, 3, 1.2)];
    private static readonly Resonance[] Violins =
        [new(290, 4, 5), new(460, 5, 7), new(560, -4, 7), new(720, 3, 8), new(980, 4, 8), new(1250, -4, 8),
         new(1600, 4, 8), new(2100, 4, 6), new(2900, 5, 3), new(4200, 3, 3)];
    private static readonly Mode[] Skin =
        [new(1, 1, 1), new(1.52, 0.55, 0.7), new(2.03, 0.4, 0.55), new(2.51, 0.22, 0.4), new(3.05, 0.12, 0.3)];
    private static readonly Mode[] Cymbal =
        [new(1, 0.5, 1), new(1.47, 0.5, 0.9), new(1.83, 0.5, 0.8), new(2.36, 0.45, 0.7), new(2.97, 0.4, 0.6), new(3.61, 0.35, 0.5),
         new(4.4, 0.3, 0.4)];

    private static readonly Dictionary<string, IInstrument> All = new()
    {
        // Mallet instruments
        ["marimba"] = new Struck(new(1, 1, 1), new(3.98, 0.75, 0.32), new(9.7, 0.4, 0.12))
        { Ring = 0.95, Slope = 0.6, Contact = 0.00017, Knock = 0.35, KnockPitch = 700 },
        ["vibraphone"] = new Struck(new(1, 1, 1), new(4.0, 0.35, 0.4), new(10.1, 0.15, 0.12))
        { Ring = 3.2, Slope = 0.5, Contact = 0.0004, Knock = 0.08 },
        ["kalimba"] = new Struck(new(1, 1, 1), new(2.0, 0.14, 0.5), new(5.9, 0.7, 0.22), new(14.2, 0.3, 0.07))
        { Ring = 1.9, Slope = 0.5, Contact = 0.0001, Knock = 0.45, KnockPitch = 520 },
        ["glockenspiel"] = new Struck(new(1, 1, 1), new(2.756, 0.28, 0.45), new(5.404, 0.12, 0.2))
        { Ring = 3.2, Slope = 0.6, Contact = 0.00012, Knock = 0.05, KnockPitch = 2500 },
        ["steelpan"] = new Struck(new(1, 1, 1), new(2.003, 0.6, 0.7), new(2.997, 0.28, 0.45), new(4.02, 0.16, 0.35), new(5.43, 0.07, 0.2))
        { Ring = 1.25, Slope = 0.45, Contact = 0.00025, Knock = 0.18, KnockPitch = 1300 },
        ["agogo"] = new Struck(new(1, 1, 1), new(1.51, 0.5, 0.8), new(2.63, 0.35, 0.5), new(3.9, 0.15, 0.3))
        { Ring = 0.35, Slope = 0.2, Contact = 0.0001, Knock = 0.2, KnockPitch = 2000 },
        ["triangle"] = new Struck(new(1, 0.7, 1), new(1.63, 0.5, 0.8), new(2.41, 0.35, 0.6), new(3.18, 0.2, 0.5))
        { Ring = 3.5, Slope = 0.4, Contact = 0.00003 },
        ["ride"] = new Struck(Cymbal)
        { Ring = 0.7, Slope = 0, Contact = 0.00003, Knock = 0.8, KnockPitch = 6500 },

        // Drums
        ["kick"] = new Struck(new(1, 1, 1), new(1.9, 0.3, 0.35))
        { Ring = 0.1, Slope = 0.6, Contact = 0.001, Glide = 0.9, Knock = 0.7, KnockPitch = 900 },
        ["timpani"] = new Struck(Skin)
        { Ring = 0.7, Slope = 0.6, Contact = 0.0016, Glide = 0.03, Knock = 0.5, KnockPitch = 240 },
        ["conga"] = new Struck(Skin)
        { Ring = 0.38, Slope = 0.5, Contact = 0.0004, Glide = 0.05, Knock = 0.8, KnockPitch = 800 },
        ["woodblock"] = new Struck(new(1, 1, 1), new(2.57, 0.35, 0.6))
        { Ring = 0.09, Slope = 0.3, Contact = 0.0001, Knock = 0.4, KnockPitch = 1500 },

        // Objects
        ["chest"] = new Struck(new(1, 1, 1), new(1.62, 0.7, 0.8), new(2.71, 0.5, 0.6), new(4.1, 0.3, 0.4))
        { Ring = 0.16, Slope = 0.3, Contact = 0.0004, Knock = 1, KnockPitch = 700 },
        ["bucket"] = new Struck(new(1, 0.8, 1), new(1.58, 0.7, 0.9), new(2.24, 0.6, 0.8), new(3.42, 0.4, 0.6), new(4.97, 0.25, 0.4))
        { Ring = 0.4, Slope = 0.2, Contact = 0.00012, Knock = 0.4, KnockPitch = 1800 },
        ["coin"] = new Struck(new(1, 1, 1), new(1.73, 0.6, 0.8), new(2.33, 0.5, 0.7), new(3.91, 0.25, 0.4))
        { Ring = 0.4, Slope = 0, Contact = 0.00003, Knock = 0.1, KnockPitch = 5000 },
        ["tap"] = new Struck(new(1, 1, 1), new(2, 0.12, 0.6), new(3.6, 0.2, 0.3))
        { Ring = 0.16, Slope = 0.3, Contact = 0.0003, Glide = 0.03, Knock = 0.25, KnockPitch = 1100 },
        ["tick"] = new Struck(new(1, 1, 1), new(2.31, 0.5, 0.7))
        { Ring = 0.025, Slope = 0, Contact = 0.00005, Knock = 0.8, KnockPitch = 3000 },

        // Strings
        ["ukulele"] = new Plucked(SmallBody)
        { Ring = 1.6, Dullness = 0.5, Place = 0.24, Softness = 0.00016, Corner = 1100, Release = 0.1 },
        ["guitar"] = new Plucked(GuitarBody)
        { Ring = 3.2, Dullness = 0.5, Place = 0.2, Softness = 0.0002, Corner = 800 },
        ["bass"] = new Plucked(BassBody)
        { Ring = 2.6, Dullness = 1.5, Place = 0.2, Softness = 0.0005, Corner = 200, Release = 0.09 },
        ["pizzicato"] = new Plucked(ViolinBody)
        { Ring = 0.6, Dullness = 0.9, Place = 0.15, Softness = 0.00022, Corner = 1100, Release = 0.2 },

        // Winds
        ["flute"] = new Blown(1, 0.5, 0.26, 0.11, 0.06, 0.03, 0.015) { Breath = 0.07, Vibrato = 11 },
        ["whistle"] = new Blown(1, 0.05, 0.02) { Breath = 0.035, Vibrato = 14, Scoop = 45, Attack = 0.04 },
        ["clarinet"] = new Blown(1, 0.05, 0.6, 0.07, 0.32, 0.07, 0.16, 0.05, 0.08, 0.03, 0.04)
        { Breath = 0.008, Vibrato = 3, Edge = 0.3, Attack = 0.035, Scoop = 8 },
        ["horn"] = new Blown(1, 0.85, 0.6, 0.42, 0.28, 0.18, 0.12, 0.08, 0.05, 0.03)
        { Breath = 0.006, Vibrato = 4, Edge = 0.6, Attack = 0.06, Scoop = 22 },
        ["trumpet"] = new Blown(0.8, 1, 0.95, 0.75, 0.6, 0.42, 0.3, 0.2, 0.14, 0.09, 0.06, 0.04)
        { Breath = 0.006, Vibrato = 7, Edge = 0.5, Attack = 0.035, Scoop = 18 },
        ["foghorn"] = new Blown(1, 0.95, 0.8, 0.75, 0.5, 0.45, 0.3, 0.25, 0.16, 0.1, 0.06, 0.04)
        { Breath = 0.015, Vibrato = 1, Edge = 0.5, Attack = 0.22, Release = 0.45, Scoop = 120 },

        // Reeds, pads and keys
        ["accordion"] = new Sustained(WaveShape.Reed)
        { Voices = 2, Spread = 9, Attack = 0.045, Release = 0.09, Cutoff = 1700, Follow = 1.2, Vibrato = 1 },
        ["pad"] = new Sustained(WaveShape.Saw) { Cutoff = 450, Follow = 1.6, Attack = 0.5, Release = 0.6 },
        ["strings"] = new Sustained(WaveShape.Saw, Violins)
        { Voices = 5, Spread = 18, Cutoff = 2600, Follow = 2, Attack = 0.12, Release = 0.3, Vibrato = 7 },
        ["violas"] = new Sustained(WaveShape.Saw, Violins)
        { Voices = 5, Spread = 15, Cutoff = 700, Follow = 1.3, Attack = 0.14, Release = 0.4, Vibrato = 6 },
        ["spiccato"] = new Sustained(WaveShape.Saw, Violins)
        { Voices = 4, Spread = 16, Cutoff = 2400, Follow = 2, Attack = 0.015, Release = 0.16, Vibrato = 2 },
        ["piano"] = new Tines(1, 1.5) { Glow = 2.5, Tremolo = 0.2 },
        ["bell"] = new Tines(3.5, 0.9) { Ring = 1.6, Glow = 0.35, Release = 0.9 },

        // Noise
        ["brush"] = new Brushed(3200, 0.6) { Ring = 0.16, Body = 0.35 },
        ["snare"] = new Brushed(2300, 0.5) { Ring = 0.13, Body = 0.7, BodyHertz = 200 },
        ["crash"] = new Brushed(5600, 0.9) { Ring = 0.9 },
        ["swell"] = new Brushed(4200, 0.6) { Rise = 1.6, Ring = 1.4 },
        ["clap"] = new Brushed(1500, 1.4) { Ring = 0.11, Hands = 2 },
        ["shaker"] = new Shaken(new(5600, 0, 1.6), new(9200, 0, 2)),
        ["tambourine"] = new Shaken(new(6300, 0, 8), new(8400, -2, 9), new(4700, -6, 6))
        { Grains = 700, Rise = 0.004, Fall = 0.16 },
        ["gravel"] = new Shaken(new(1300, 0, 1.5), new(2600, -2, 2), new(4300, -6, 2))
        { Grains = 500, Rise = 0.012, Fall = 0.16 },
        ["leaves"] = new Shaken(new(3300, 0, 1), new(6100, 0, 1.2)) { Grains = 1400, Rise = 0.03, Fall = 0.2 },
        ["paper"] = new Shaken(new(2100, 0, 1.2), new(4400, 0, 1.2)) { Grains = 3500, Rise = 0.012, Fall = 0.05 },
    };

    public static IInstrument Get(string name) =>
        All.TryGetValue(name, out IInstrument? instrument) ? instrument : throw new ArgumentException($"There is no instrument '{name}'.");

    public static IEnumerable<string> Names => All.Keys;
}
