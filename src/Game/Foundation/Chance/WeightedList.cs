namespace Harborside.Game.Foundation;

/// <summary>Picks random items by weight. The same item can be added several times.</summary>
public sealed class WeightedList<T>
{
    private readonly List<(T Item, float Weight)> _entries = [];

    public int Count => _entries.Count;

    public void Add(T item, float weight) => _entries.Add((item, weight));

    public void RemoveAll(T item) => _entries.RemoveAll(entry => EqualityComparer<T>.Default.Equals(entry.Item, item));

    public void Clear() => _entries.Clear();

    /// <summary>Returns the default value if the list is empty.</summary>
    public T? PickRandom() => _entries.PickWeightedRandom(static entry => entry.Weight).Item;
}
