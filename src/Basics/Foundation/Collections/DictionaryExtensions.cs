namespace TessLinq;

/// <summary>The methods that change a dictionary return it, so that calls can be chained.</summary>
public static class DictionaryExtensions
{
    /// <summary>Throws an exception if the dictionary already contains one of the keys.</summary>
    public static Dictionary<TKey, TValue> AddRange<TKey, TValue>(
        this Dictionary<TKey, TValue> dictionary, IEnumerable<KeyValuePair<TKey, TValue>> entries)
        where TKey : notnull
    {
        foreach (var (key, value) in entries)
            dictionary.Add(key, value);
        return dictionary;
    }

    /// <summary>The value of the first matching entry, or the default value.</summary>
    public static TValue? FindValue<TKey, TValue>(
        this IReadOnlyDictionary<TKey, TValue> dictionary, Func<KeyValuePair<TKey, TValue>, bool> predicate) =>
        dictionary.FirstOrDefault(predicate).Value;

    public static Dictionary<TKey, TValue> RemoveAll<TKey, TValue>(this Dictionary<TKey, TValue> dictionary, Func<TKey, TValue, bool> predicate)
        where TKey : notnull
    {
        foreach (var (key, value) in dictionary)
        {
            if (predicate(key, value))
                dictionary.Remove(key);
        }
        return dictionary;
    }

    /// <summary>Removes all entries that don't match. Null keeps all.</summary>
    public static Dictionary<TKey, TValue> WhereNonAlloc<TKey, TValue>(this Dictionary<TKey, TValue> dictionary, Func<TKey, TValue, bool>? predicate)
        where TKey : notnull =>
        predicate == null ? dictionary : dictionary.RemoveAll((key, value) => !predicate(key, value));
}
