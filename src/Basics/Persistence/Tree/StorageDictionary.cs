using System.Diagnostics.CodeAnalysis;

namespace Harborside.Game.Persistence;

/// <summary>
/// A node of the save tree: typed access to a map from keys to stored values. Several nodes can share a map. A value must be read with
/// exactly the type with which it was stored. Reading a missing list, map or child node creates it in the tree.
/// </summary>
public sealed partial class StorageDictionary(Dictionary<string, object?> dictionary)
{
    public StorageDictionary()
        : this([])
    {
    }

    public delegate bool TryDeserializeDelegate<TModel>(StorageDictionary node, [MaybeNullWhen(false)] out TModel model);

    public Dictionary<string, object?> InternalDictionary { get; } = dictionary;

    public bool Contains(string key) => InternalDictionary.ContainsKey(key);

    public void Remove(string key) => InternalDictionary.Remove(key);

    public T Get<T>(string key, T defaultValue) =>
        InternalDictionary.TryGetValue(key, out var value) ? Cast<T>(value, key) : defaultValue;

    public DateTime GetDateTime(string key, DateTime defaultValue) =>
        InternalDictionary.TryGetValue(key, out var value) ? DateTime.FromBinary(Cast<long>(value, key)) : defaultValue;

    public T GetEnum<T>(string key, T defaultValue)
        where T : struct, Enum =>
        InternalDictionary.TryGetValue(key, out var value) ? Cast<int>(value, key).ToEnum<T>() : defaultValue;

    public T? GetNullableEnum<T>(string key)
        where T : struct, Enum =>
        Get<int?>(key, null)?.ToEnum<T>();

    /// <summary>A copy of the stored list.</summary>
    public List<T> GetList<T>(string key)
    {
        var stored = GetOrCreate<List<object?>>(key);
        var list = new List<T>(stored.Count);
        for (var index = 0; index < stored.Count; index++)
            list.Add(stored[index] is T item ? item : throw WrongType<T>(stored[index], $"{key}[{index}]"));
        return list;
    }

    public HashSet<T> GetHashSet<T>(string key) => [.. GetList<T>(key)];

    public List<DateTime> GetDateTimes(string key) => GetList<long>(key).ConvertAll(DateTime.FromBinary);

    public List<T> GetEnums<T>(string key)
        where T : struct, Enum =>
        GetList<int>(key).ConvertAll(UnsafeEnumExtensions.ToEnum<T>);

    /// <summary>A copy of the stored map.</summary>
    public Dictionary<string, T> GetDictionary<T>(string key)
    {
        var stored = GetOrCreate<Dictionary<string, object?>>(key);
        var map = new Dictionary<string, T>(stored.Count);
        foreach (var (name, value) in stored)
            map.Add(name, value is T item ? item : throw WrongType<T>(value, $"{key}[{name}]"));
        return map;
    }

    /// <summary>The child node. Changes to it change the tree.</summary>
    public StorageDictionary GetStorageDict(string key) => new(GetOrCreate<Dictionary<string, object?>>(key));

    public bool TryGetStorageDict(string key, [NotNullWhen(true)] out StorageDictionary? node)
    {
        node = Contains(key) ? GetStorageDict(key) : null;
        return node != null;
    }

    public T? GetModelOrDefault<T>(string key, Func<StorageDictionary, T> deserialize) =>
        TryGetStorageDict(key, out var node) ? deserialize(node) : default;

    /// <summary>The stored model, or a new one, which isn't stored yet.</summary>
    public T GetOrCreateModel<T>(string key, Func<StorageDictionary, T> deserialize, Func<T> createNew) =>
        TryGetStorageDict(key, out var node) ? deserialize(node) : createNew();

    public List<T> GetModels<T>(string key, Func<StorageDictionary, T> deserialize) =>
        GetList<Dictionary<string, object?>>(key).ConvertAll(map => deserialize(new StorageDictionary(map)));

    /// <summary>The stored models, without those that can't be deserialized.</summary>
    public List<T> GetModelsWithoutNulls<T>(string key, TryDeserializeDelegate<T> tryDeserialize)
    {
        var models = new List<T>();
        foreach (var map in GetList<Dictionary<string, object?>>(key))
        {
            if (tryDeserialize(new StorageDictionary(map), out var model))
                models.Add(model);
        }
        return models;
    }

    public Dictionary<string, T> GetDictionaryModels<T>(string key, Func<StorageDictionary, T> deserialize) =>
        GetDictionary<Dictionary<string, object?>>(key)
            .ToDictionary(entry => entry.Key, entry => deserialize(new StorageDictionary(entry.Value)));

    /// <summary>
    /// Creates a model for each item, from the item and its own node below the key. Items for which the function returns null are left out.
    /// </summary>
    public List<TModel> Get<TItem, TModel>(
        string key, IReadOnlyList<TItem> items, Func<TItem, string> getKey, Func<StorageDictionary, TItem, TModel?> create)
    {
        var node = GetStorageDict(key);
        var models = new List<TModel>(items.Count);
        foreach (var item in items)
            models.AddIfNotNull(create(node.GetStorageDict(getKey(item)), item));
        return models;
    }

    private static T Cast<T>(object? value, string key) => value is T typed ? typed : throw WrongType<T>(value, key);

    private static InvalidOperationException WrongType<T>(object? value, string where) =>
        new($"Found type '{value?.GetType().Name ?? "null"}' at {where}, but '{typeof(T).Name}' was expected.");

    private T GetOrCreate<T>(string key)
        where T : new()
    {
        if (InternalDictionary.TryGetValue(key, out var value))
            return Cast<T>(value, key);
        var created = new T();
        InternalDictionary[key] = created;
        return created;
    }
}
