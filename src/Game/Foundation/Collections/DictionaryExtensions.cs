namespace Harborside.Game.Foundation;

public static class DictionaryExtensions
{
    /// <summary>Throws an exception if the dictionary already contains one of the keys.</summary>
    public static void AddRange<TKey, TValue>(this Dictionary<TKey, TValue> dictionary, IEnumerable<KeyValuePair<TKey, TValue>> entries)
        where TKey : notnull
    {
        foreach (var (key, value) in entries)
            dictionary.Add(key, value);
    }

    public static void RemoveAll<TKey, TValue>(this Dictionary<TKey, TValue> dictionary, Func<TKey, TValue, bool> predicate)
        where TKey : notnull
    {
        foreach (var (key, value) in dictionary)
        {
            if (predicate(key, value))
                dictionary.Remove(key);
        }
    }
}
