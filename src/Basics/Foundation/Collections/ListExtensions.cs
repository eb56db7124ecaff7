namespace TessLinq;

/// <summary>
/// Changes lists in place, without a new list. Methods that don't take out an element return the list, so that calls can be chained.
/// </summary>
public static class ListExtensions
{
    /// <returns>Whether the element was added.</returns>
    public static bool AddIfNotNull<T>(this List<T> list, T? element)
    {
        if (element is null)
            return false;
        list.Add(element);
        return true;
    }

    /// <summary>Null keeps all elements.</summary>
    public static List<T> WhereNonAlloc<T>(this List<T> list, Func<T, bool>? predicate)
    {
        if (predicate == null)
            return list;
        var first = list.Count;
        for (var index = list.Count - 1; index >= 0; index--)
        {
            if (predicate(list[index]))
                list[--first] = list[index];
        }
        list.RemoveRange(0, first);
        return list;
    }

    /// <summary>Keeps only the first of equal elements. Compares each element with all others, so it is meant for short lists.</summary>
    public static List<T> DistinctNonAlloc<T>(this List<T> list, Func<T, T, bool> equalityComparer)
    {
        for (var first = 0; first < list.Count; first++)
        {
            for (var index = list.Count - 1; index > first; index--)
            {
                if (equalityComparer(list[first], list[index]))
                    list.RemoveAt(index);
            }
        }
        return list;
    }

    /// <summary>Keeps the first elements; a negative number drops that many from the end.</summary>
    public static List<T> TakeNonAlloc<T>(this List<T> list, int take)
    {
        var count = Math.Clamp(take < 0 ? list.Count + take : take, 0, list.Count);
        list.RemoveRange(count, list.Count - count);
        return list;
    }

    /// <summary>Drops the first elements; a negative number drops none.</summary>
    public static List<T> SkipNonAlloc<T>(this List<T> list, int skip)
    {
        list.RemoveRange(0, Math.Clamp(skip, 0, list.Count));
        return list;
    }

    /// <summary>Sorts the list by a key. Unlike those of LINQ, the sorts of this class may change the order of elements with equal keys.</summary>
    public static List<T> OrderByNonAlloc<T, TKey>(this List<T> list, Func<T, TKey> keySelector) =>
        list.OrderByNonAlloc(Comparer<T>.Create(By(keySelector, ascending: true)));

    public static List<T> OrderByDescendingNonAlloc<T, TKey>(this List<T> list, Func<T, TKey> keySelector) =>
        list.OrderByNonAlloc(Comparer<T>.Create(By(keySelector, ascending: false)));

    public static List<T> OrderByNonAlloc<T>(this List<T> list, IComparer<T> comparer)
    {
        list.Sort(comparer);
        return list;
    }

    /// <summary>Sorts the list by the primary key, and elements for which it is equal by the secondary one.</summary>
    public static List<T> OrderByNonAlloc<T, TPrimary, TSecondary>(
        this List<T> list, Func<T, TPrimary> primaryKeySelector, bool primaryKeyAscending,
        Func<T, TSecondary> secondaryKeySelector, bool secondaryKeyAscending) =>
        list.OrderByAll(By(primaryKeySelector, primaryKeyAscending), By(secondaryKeySelector, secondaryKeyAscending));

    /// <inheritdoc cref="OrderByNonAlloc{T,TPrimary,TSecondary}"/>
    public static List<T> OrderByNonAlloc<T, TPrimary, TSecondary, TTertiary>(
        this List<T> list, Func<T, TPrimary> primaryKeySelector, bool primaryKeyAscending,
        Func<T, TSecondary> secondaryKeySelector, bool secondaryKeyAscending, Func<T, TTertiary> tertiaryKeySelector, bool tertiaryKeyAscending) =>
        list.OrderByAll(
            By(primaryKeySelector, primaryKeyAscending),
            By(secondaryKeySelector, secondaryKeyAscending),
            By(tertiaryKeySelector, tertiaryKeyAscending));

    public static List<T> ShuffleNonAlloc<T>(this List<T> list)
    {
        for (var count = list.Count; count > 1; count--)
        {
            var index = GameRandom.Shared.Next(0, count);
            (list[index], list[count - 1]) = (list[count - 1], list[index]);
        }
        return list;
    }

    /// <summary>Removes an element and returns it. If there is no such index, returns the default value.</summary>
    public static T? Pop<T>(this List<T> list, int index)
    {
        if (index < 0 || index >= list.Count)
            return default;
        var element = list[index];
        list.RemoveAt(index);
        return element;
    }

    public static T? PopLast<T>(this List<T> list) => list.Pop(list.Count - 1);

    /// <summary>Removes and returns an element, picked with a probability proportional to its weight.</summary>
    public static T? PopWeightedRandom<T>(this List<T> list, Func<T, float> weightSelector) =>
        list.Count > 0 ? list.Pop(list.DrawWeightedIndex(weightSelector)) : default;

    private static List<T> OrderByAll<T>(this List<T> list, params Comparison<T>[] comparers) =>
        list.OrderByNonAlloc(Comparer<T>.Create((x, y) => ComparerHelper.Compare(x, y, comparers)));

    private static Comparison<T> By<T, TKey>(Func<T, TKey> key, bool ascending) => ascending
        ? (x, y) => Comparer<TKey>.Default.Compare(key(x), key(y))
        : (x, y) => Comparer<TKey>.Default.Compare(key(y), key(x));
}
