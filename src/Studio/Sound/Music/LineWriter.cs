namespace Harborside.Studio.Sound;

/// <summary>Converts the bars of a part into notes. A short pattern is repeated until the section is full.</summary>
public sealed class LineWriter(Score score, Part part)
{
    private static readonly Dictionary<string, double> Dynamics = new()
    {
        ["pp"] = 0.42,
        ["p"] = 0.54,
        ["mp"] = 0.66,
        ["mf"] = 0.78,
        ["f"] = 0.89,
        ["ff"] = 1,
    };

    private readonly List<Note> _notes = score.Notes[part.Name];
    private double _loud = Dynamics["mf"];

    public void Write(List<string> bars, int first, int count)
    {
        var held = 0;
        for (var bar = 0; bar < count; bar++)
        {
            string text = bars[bar % bars.Count], mark = text.Split(' ')[0];
            if (Dynamics.TryGetValue(mark, out var loud)) (_loud, text) = (loud, text[mark.Length..]);
            foreach (var slot in Bar.Slots(text, (first + bar) * score.Meter, score.Meter))
                held = WriteSlot(slot, held);
        }
    }

    /// <summary>Writes the notes of a slot. Returns how many notes a following "-" extends.</summary>
    private int WriteSlot(Slot slot, int held)
    {
        if (slot.Word == ".") return 0;
        if (slot.Word == "-")
        {
            for (var i = _notes.Count - held; i < _notes.Count; i++)
                _notes[i] = _notes[i] with { Length = _notes[i].Length + slot.Length };
            return held;
        }
        var word = slot.Word.TrimEnd('\'', '>', '~');
        var strength = _loud * (slot.Word.Contains('>') ? 1.2 : 1) * (word == "X" ? 1.2 : word == "o" ? 0.6 : 1);
        var length = slot.Length * (slot.Word.Contains('\'') ? 0.45 : 1);
        var slurred = _notes.Count > 0 && Math.Abs(_notes[^1].End - slot.Start) < 0.001;
        var pitches = Pitches(word, slot with { Length = length });
        foreach (var pitch in pitches)
            _notes.Add(new Note(slot.Start, length, pitch + 12 * part.Octave, Math.Min(1, strength), slurred, slot.Word.Contains('~')));
        return pitches.Length;
    }

    private int[] Pitches(string word, Slot slot) => word switch
    {
        "X" or "x" or "o" => part.Strum > 0 ? Full(Voicing(slot)) : [part.Centre],
        "R" or "T" or "F" or "S" or "O" => [score.ChordAt(slot.Start).BassNote(word[0], part.Centre)],
        "L" => [score.ChordAfter(slot.Start).BassNote('R', part.Centre) - 1],
        _ when int.TryParse(word, out var step) => [Step(Voicing(slot), step - 1)],
        _ => Array.ConvertAll(word.Split('+'), name =>
            Pitch.Read(name) ?? throw new FormatException($"Part {part.Name} cannot play '{word}'.")),
    };

    /// <summary>
    /// Returns the chord without notes that are a semitone (with or without octaves) from a melody note at the same time.
    /// </summary>
    private int[] Voicing(Slot slot)
    {
        var voicing = score.ChordAt(slot.Start).Voicing(part.Centre);
        int[] melody = [.. score.Melody.Where(note => note.Overlap(slot.Start, slot.Length) > 0.45).Select(note => note.Pitch)];
        int[] clear = [.. voicing.Where(tone => !melody.Any(pitch => Pitch.Rub(pitch, tone)))];
        return clear.Length > 0 ? clear : voicing;
    }

    /// <summary>Completes a chord for strummed instruments: with fewer than four notes, it adds the lowest one an octave higher.</summary>
    private static int[] Full(int[] voicing) => voicing.Length > 3 ? voicing : [.. voicing, voicing[0] + 12];

    /// <summary>Returns a note of the chord by its index. Indices beyond the highest note continue an octave higher.</summary>
    private static int Step(int[] voicing, int step) => voicing[step % voicing.Length] + 12 * (step / voicing.Length);
}
