namespace Harborside.Engine;

/// <summary>A radix sort by 64-bit keys. Items with equal keys keep their order.</summary>
internal sealed class RadixSort
{
    private readonly int[] _positions = new int[256];
    private Item[] _buffer = [];

    public readonly record struct Item(ulong Key, int Value);

    /// <summary>Sorts the first items. The array may be replaced by another one.</summary>
    public void Sort(ref Item[] items, int count)
    {
        if (FindDifferences(items.AsSpan(0, count)) is not (> 0 and var differences))
            return;
        if (_buffer.Length < items.Length)
            _buffer = new Item[items.Length];
        for (var shift = 0; shift < 64; shift += 8)
        {
            if ((byte)(differences >> shift) == 0)
                continue;
            Distribute(items.AsSpan(0, count), _buffer, shift);
            (items, _buffer) = (_buffer, items);
        }
    }

    /// <summary>Returns the bits in which keys differ, or 0 if the items are already in order.</summary>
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
        Array.Clear(_positions);
        foreach (ref readonly var item in from)
            _positions[(byte)(item.Key >> shift)]++;
        var start = 0;
        foreach (ref var position in _positions.AsSpan())
            (start, position) = (start + position, start);
        foreach (ref readonly var item in from)
            to[_positions[(byte)(item.Key >> shift)]++] = item;
    }
}
