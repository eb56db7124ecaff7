namespace Harborside.Studio.Sound;

/// <summary>A word of the score with its position and length in beats.</summary>
public readonly record struct Slot(string Word, double Start, double Length);

/// <summary>
/// Splits bars into slots. The words of a bar share it equally, and words in square brackets share one slot. So "c4 d4 e4 f4" are quarter
/// notes, "c4 - - d4" is a long and a short note, and "c4 [d4 e4] f4 ." contains two eighths and a rest. A bar that begins with "-"
/// continues the last note of the bar before.
/// </summary>
public static class Bar
{
    public static List<string> Split(string line)
    {
        var bars = new List<string>();
        foreach (var bar in line.Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            bars.Add(bar == "%" ? bars[^1] : bar);
        return bars;
    }

    public static List<Slot> Slots(string bar, double start, double length)
    {
        var words = new Queue<string>(bar.Replace("[", " [ ").Replace("]", " ] ").Split(' ', StringSplitOptions.RemoveEmptyEntries));
        var slots = new List<Slot>();
        Fill(words, start, length, slots);
        return slots;
    }

    private static void Fill(Queue<string> words, double start, double length, List<Slot> slots)
    {
        var items = new List<Queue<string>>();
        while (words.TryDequeue(out var word))
            items.Add(word == "[" ? Group(words) : new Queue<string>([word]));

        var share = length / items.Count;
        for (var i = 0; i < items.Count; i++)
        {
            if (items[i].Count > 1) Fill(items[i], start + i * share, share, slots);
            else if (items[i].Peek() == "-" && slots.Count > 0) slots[^1] = slots[^1] with { Length = slots[^1].Length + share };
            else slots.Add(new Slot(items[i].Peek(), start + i * share, share));
        }
    }

    private static Queue<string> Group(Queue<string> words)
    {
        var group = new Queue<string>();
        for (var depth = 1; words.TryDequeue(out var word);)
        {
            depth += word == "[" ? 1 : word == "]" ? -1 : 0;
            if (depth == 0) break;
            group.Enqueue(word);
        }
        return group;
    }
}
