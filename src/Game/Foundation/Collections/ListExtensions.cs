namespace Harborside.Game.Foundation;

/// <summary>
/// Filters, shuffles and truncates lists in place, without a new list. The methods return the list, so that calls can be chained.
/// </summary>
public static class ListExtensions
{
    public static List<T> WhereNonAlloc<T>(this List<T> list, Func<T, bool> predicate)
    {
        var first = list.Count;
        for (var index = list.Count - 1; index >= 0; index--)
        {
            if (predicate(list[index]))
                list[--first] = list[index];
        }
        list.RemoveRange(0, first);
        return list;
    }

    /// <summary>Keeps the first elements; a negative number drops that many from the end.</summary>
    public static List<T> TakeNonAlloc<T>(this List<T> list, int take)
    {
        var count = Math.Clamp(take < 0 ? list.Count + take : take, 0, list.Count);
        list.RemoveRange(count, list.Count - count);
        return list;
    }

    public static List<T> ShuffleNonAlloc<T>(this List<T> list)
    {
        for (var count = list.Count; count > 1; count--)
        {
            var index = GameRandom.Shared.Next(0, count);
            (list[index], list[count - 1]) = (list[count - 1], list[index]);
        }
        return list;
    }
}
