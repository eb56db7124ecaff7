namespace Harborside.Engine;

/// <summary>Sorts numbers by a key in linear time; equal keys keep their order.</summary>
internal sealed class StableSort
{
    private readonly int[] _places = new int[256];
    private Item[] _other = [];

    public readonly record struct Item(ulong Key, int Value);

    /// <summary>Sorts the first items; the array may be exchanged for another one.</summary>
    public void Sort(ref Item[] items, int count)
    {
        if (FindDifferences(items.AsSpan(0, count)) is not (> 0 and var differences))
            return;
        if (_other.Length < items.Length)
            _other = new Item[items.Length];
        for (var shift = 0; shift < 64; shift += 8)
        {
            if ((byte)(differences >> shift) == 0)
                continue;
            Distribute(items.AsSpan(0, count), _other, shift);
            (items, _other) = (_other, items);
        }
    }

    /// <summary>The bits in which keys differ, or none when the keys are in order already.</summary>
    private static ulong FindDifferences(ReadOnlySpan<Item> items)
    {
        var (differences, isSorted) = (0ul, true);
        for (var index = 1; index < items.Length; index++)
        {
            var (last, next) = (items[index - 1].Key, items[index].Key);
            differences |= last ^ next;
            isSorted &= last <= next;
        }
        return isSorted ? 0 : differences;
    }

    private void Distribute(ReadOnlySpan<Item> from, Span<Item> to, int shift)
    {
        Array.Clear(_places);
        foreach (ref readonly var item in from)
            _places[(byte)(item.Key >> shift)]++;
        var start = 0;
        foreach (ref var place in _places.AsSpan())
            (start, place) = (start + place, start);
        foreach (ref readonly var item in from)
            to[_places[(byte)(item.Key >> shift)]++] = item;
    }
}
