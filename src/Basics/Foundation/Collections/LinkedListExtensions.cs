namespace TessLinq;

public static class LinkedListExtensions
{
    /// <summary>Removes and returns the first value. If the list is empty, returns the default value.</summary>
    public static T? PopFirst<T>(this LinkedList<T> list)
    {
        if (list.First is not { Value: var first })
            return default;
        list.RemoveFirst();
        return first;
    }
}
