namespace Harborside.Studio.Sound;

/// <summary>A note or noise of an effect: instrument, start, loudness, position (-1 left, 1 right) and share of reverb.</summary>
public sealed record Layer(
    IInstrument Instrument, double Frequency, double Seconds, double Strength, double At, double Gain, double Pan, double Room);

/// <summary>The layers of one take of an effect.</summary>
public sealed class EffectRecipe(int take, int seed)
{
    /// <summary>In seconds: delay between the notes of a chord, as when a person plays it.</summary>
    private const double Roll = 0.007;
    /// <summary>Notes in a row alternate slightly between left and right.</summary>
    private const double Sway = 0.12;

    private readonly List<Layer> _layers = [];

    public IReadOnlyList<Layer> Layers => _layers;

    /// <summary>Random numbers that are the same each time the take is generated.</summary>
    public Random Random { get; } = new(seed);

    /// <summary>Returns a different choice for each take.</summary>
    public string Pick(params string[] choices) => choices[(take - 1) % choices.Length];

    /// <summary>
    /// Adds notes one after the other. "f5 a5+c6 . d6" is a note, two notes together, a rest and a note. The strength changes evenly from
    /// the first value to the second.
    /// </summary>
    public EffectRecipe Notes(
        string instrument, string notes, double at = 0, double step = 0.08, double seconds = 0.3,
        double strength = 0.8, double? to = null, double pan = 0, double room = 0.2, double gain = 1)
    {
        var words = notes.Split(' ');
        for (var i = 0; i < words.Length; i++)
        {
            if (words[i] == ".") continue;
            var force = strength + ((to ?? strength) - strength) * i / Math.Max(1, words.Length - 1);
            var chord = words[i].Split('+');
            for (var tone = 0; tone < chord.Length; tone++)
            {
                var pitch = Pitch.Read(chord[tone]) ?? throw new FormatException($"'{chord[tone]}' is not a note.");
                double start = at + i * step + tone * Roll, place = pan + (i % 2 == 0 ? -Sway : Sway);
                Play(Orchestra.Get(instrument), Pitch.ToFrequency(pitch), seconds, start, force, gain, place, room);
            }
        }
        return this;
    }

    /// <summary>
    /// Adds wind noise that moves from one frequency to another. It is loudest at the position crest (0 is the start, 1 the end).
    /// </summary>
    public EffectRecipe Air(
        double seconds, double from, double to, double crest = 0.5, double at = 0,
        double gain = 1, double pan = 0, double room = 0.2, double q = 1.2) =>
        Play(new Gust(to) { Crest = crest, Q = q }, from, seconds, at, 1, gain, pan, room);

    public EffectRecipe Play(
        IInstrument instrument, double hertz, double seconds, double at = 0, double strength = 1,
        double gain = 1, double pan = 0, double room = 0.2)
    {
        _layers.Add(new Layer(instrument, hertz, seconds, strength, at, gain, Math.Clamp(pan, -1, 1), room));
        return this;
    }
}
