namespace TessLinq;

/// <summary>
/// List methods that LINQ lacks, or that throw exceptions there: here an empty list or a search without a match gives the default value.
/// Only the two shuffles allocate memory.
/// </summary>
public static class IReadOnlyListExtensions
{
    public static T? First<T>(this IReadOnlyList<T> list) => list.Count > 0 ? list[0] : default;

    public static T? First<T>(this IReadOnlyList<T> list, Func<T, bool> predicate) =>
        list.FindIndex(predicate) is >= 0 and var index ? list[index] : default;

    public static T? Last<T>(this IReadOnlyList<T> list) => list.Count > 0 ? list[^1] : default;

    public static bool None<T>(this IReadOnlyList<T> list, Func<T, bool> predicate) => list.FindIndex(predicate) < 0;

    /// <summary>Returns -1 if no element matches.</summary>
    public static int FindIndex<T>(this IReadOnlyList<T> list, Func<T, bool> predicate)
    {
        for (var index = 0; index < list.Count; index++)
        {
            if (predicate(list[index]))
                return index;
        }
        return -1;
    }

    /// <summary>Returns -1 if the list doesn't contain the element.</summary>
    public static int IndexOf<T>(this IReadOnlyList<T> list, T element)
    {
        for (var index = 0; index < list.Count; index++)
        {
            if (EqualityComparer<T>.Default.Equals(list[index], element))
                return index;
        }
        return -1;
    }

    /// <summary>An index before the start gives the first element, an index after the end the last.</summary>
    public static T? GetElementClamped<T>(this IReadOnlyList<T> list, int index) =>
        list.Count > 0 ? list[Math.Clamp(index, 0, list.Count - 1)] : default;

    public static TKey? Max<T, TKey>(this IReadOnlyList<T> list, Func<T, TKey> selector) => list.FindExtreme(selector, sign: 1).Key;

    public static TKey? Min<T, TKey>(this IReadOnlyList<T> list, Func<T, TKey> selector) => list.FindExtreme(selector, sign: -1).Key;

    /// <summary>The element with the largest key, the earliest of equals.</summary>
    public static T? MaxElement<T, TKey>(this IReadOnlyList<T> list, Func<T, TKey> selector) => list.FindExtreme(selector, sign: 1).Element;

    /// <summary>The element with the smallest key, the earliest of equals.</summary>
    public static T? MinElement<T, TKey>(this IReadOnlyList<T> list, Func<T, TKey> selector) => list.FindExtreme(selector, sign: -1).Element;

    public static T? PickRandom<T>(this IReadOnlyList<T> list) => list.Count > 0 ? list[GameRandom.Shared.Next(0, list.Count)] : default;

    /// <summary>Picks an element with a probability proportional to its weight.</summary>
    public static T? PickWeightedRandom<T>(this IReadOnlyList<T> list, Func<T, float> weightSelector) =>
        list.Count > 0 ? list[list.DrawWeightedIndex(weightSelector)] : default;

    /// <summary>A shuffled copy.</summary>
    public static List<T> Shuffle<T>(this IReadOnlyList<T> list) => new List<T>(list).ShuffleNonAlloc();

    /// <summary>Returns a copy in random order, in which elements with a large weight tend to come first.</summary>
    public static List<T> WeightedShuffle<T>(this IReadOnlyList<T> list, Func<T, float> weightSelector)
    {
        var left = new List<T>(list);
        var shuffled = new List<T>(list.Count);
        while (left.Count > 0)
            shuffled.Add(left.PopWeightedRandom(weightSelector)!);
        return shuffled;
    }

    // Falls back to the last element if the random number equals the total, as it does when all weights are 0.
    internal static int DrawWeightedIndex<T>(this IReadOnlyList<T> list, Func<T, float> weightSelector)
    {
        var total = 0f;
        for (var index = 0; index < list.Count; index++)
            total += weightSelector(list[index]);

        var draw = GameRandom.Shared.NextFloat(0, total);
        var passed = 0f;
        for (var index = 0; index < list.Count; index++)
        {
            passed += weightSelector(list[index]);
            if (draw < passed)
                return index;
        }
        return list.Count - 1;
    }

    private static (T? Element, TKey? Key) FindExtreme<T, TKey>(this IReadOnlyList<T> list, Func<T, TKey> selector, int sign)
    {
        if (list.Count == 0)
            return default;
        var best = (Element: list[0], Key: selector(list[0]));
        for (var index = 1; index < list.Count; index++)
        {
            var key = selector(list[index]);
            if (Comparer<TKey>.Default.Compare(key, best.Key) * sign > 0)
                best = (list[index], key);
        }
        return best;
    }
}
