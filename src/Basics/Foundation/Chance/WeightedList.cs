using System.Collections;

namespace Harborside.Game.Foundation;

/// <summary>Picks random items by weight. The same item can be added several times.</summary>
public sealed class WeightedList<T> : IReadOnlyList<T>
{
    private List<(T Item, float Weight)> _entries = [];

    public int Count => _entries.Count;

    public T this[int index] => _entries[index].Item;

    public void Add(T item, float weight) => _entries.Add((item, weight));

    public void RemoveAll(T item) => _entries.RemoveAll(entry => EqualityComparer<T>.Default.Equals(entry.Item, item));

    public void Clear() => _entries.Clear();

    /// <summary>Returns the default value if the list is empty.</summary>
    public T? PickRandom() => _entries.PickWeightedRandom(static entry => entry.Weight).Item;

    /// <summary>Changes the order at random. Items with a large weight tend to come first.</summary>
    public void Shuffle() => _entries = _entries.WeightedShuffle(static entry => entry.Weight);

    public IEnumerator<T> GetEnumerator() => _entries.Select(static entry => entry.Item).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
