namespace Harborside.Game.Persistence;

public sealed partial class StorageDictionary
{
    public void Set(string key, bool value) => InternalDictionary[key] = value;

    public void Set(string key, char value) => InternalDictionary[key] = value;

    public void Set(string key, sbyte value) => InternalDictionary[key] = value;

    public void Set(string key, byte value) => InternalDictionary[key] = value;

    public void Set(string key, short value) => InternalDictionary[key] = value;

    public void Set(string key, ushort value) => InternalDictionary[key] = value;

    public void Set(string key, int value) => InternalDictionary[key] = value;

    public void Set(string key, uint value) => InternalDictionary[key] = value;

    public void Set(string key, long value) => InternalDictionary[key] = value;

    public void Set(string key, ulong value) => InternalDictionary[key] = value;

    public void Set(string key, float value) => InternalDictionary[key] = value;

    public void Set(string key, double value) => InternalDictionary[key] = value;

    public void Set(string key, decimal value) => InternalDictionary[key] = value;

    public void Set(string key, string value) => InternalDictionary[key] = NotNull(value, key);

    public void SetDateTime(string key, DateTime value) => Set(key, value.ToBinary());

    public void SetEnum<T>(string key, T value)
        where T : struct, Enum =>
        Set(key, value.ToInt());

    /// <summary>Stores the map of the node, not a copy: later changes of the node change the tree.</summary>
    public void Set(string key, StorageDictionary node) => InternalDictionary[key] = node.InternalDictionary;

    public void Set(string key, IStorable model) => Set(key, model.Serialize());

    /// <summary>Stores the map itself, not a copy. It must only contain storable values.</summary>
    public void SetDictionary(string key, Dictionary<string, object?> map) => InternalDictionary[key] = NotNull(map, key);

    /// <summary>Stores the list itself, not a copy. It must only contain storable values.</summary>
    public void SetCollection(string key, List<object?> list) => InternalDictionary[key] = NotNull(list, key);

    public void Set(string key, IReadOnlyCollection<string> values) => SetValues(key, values);

    public void Set(string key, IReadOnlyCollection<bool> values) => SetValues(key, values);

    public void Set(string key, IReadOnlyCollection<char> values) => SetValues(key, values);

    public void Set(string key, IReadOnlyCollection<sbyte> values) => SetValues(key, values);

    public void Set(string key, IReadOnlyCollection<byte> values) => SetValues(key, values);

    public void Set(string key, IReadOnlyCollection<short> values) => SetValues(key, values);

    public void Set(string key, IReadOnlyCollection<ushort> values) => SetValues(key, values);

    public void Set(string key, IReadOnlyCollection<int> values) => SetValues(key, values);

    public void Set(string key, IReadOnlyCollection<uint> values) => SetValues(key, values);

    public void Set(string key, IReadOnlyCollection<long> values) => SetValues(key, values);

    public void Set(string key, IReadOnlyCollection<ulong> values) => SetValues(key, values);

    public void Set(string key, IReadOnlyCollection<float> values) => SetValues(key, values);

    public void Set(string key, IReadOnlyCollection<double> values) => SetValues(key, values);

    public void Set(string key, IReadOnlyCollection<decimal> values) => SetValues(key, values);

    public void SetDateTimes(string key, IReadOnlyList<DateTime> values) =>
        SetValues(key, NotNull(values, key).Select(value => value.ToBinary()));

    public void SetEnums<T>(string key, IReadOnlyList<T> values)
        where T : struct, Enum =>
        SetValues(key, NotNull(values, key).Select(UnsafeEnumExtensions.ToInt));

    public void Set<T>(string key, IReadOnlyList<T> models)
        where T : IStorable =>
        SetValues(key, NotNull(models, key).Select(model => model.Serialize().InternalDictionary));

    public void Set(string key, IReadOnlyDictionary<string, long> map) => SetMap(key, map, value => value);

    public void Set(string key, IReadOnlyDictionary<string, int> map) => SetMap(key, map, value => value);

    public void Set(string key, IReadOnlyDictionary<string, double> map) => SetMap(key, map, value => value);

    public void Set(string key, IReadOnlyDictionary<string, string> map) => SetMap(key, map, value => value);

    public void Set<T>(string key, IReadOnlyDictionary<string, T> models)
        where T : IStorable =>
        SetMap(key, models, model => model.Serialize().InternalDictionary);

    /// <summary>Stores each model in its own node below the key.</summary>
    public void Set<T>(string key, IReadOnlyList<T> models, Func<T, string> getKey)
        where T : IStorable =>
        Set(key, NotNull(models, key).ToDictionary(getKey));

    public void SetOrRemove(string key, string? value) => StoreOrRemove(key, value);

    public void SetOrRemove(string key, int? value) => StoreOrRemove(key, value);

    public void SetOrRemove(string key, long? value) => StoreOrRemove(key, value);

    public void SetOrRemove(string key, float? value) => StoreOrRemove(key, value);

    public void SetOrRemove(string key, double? value) => StoreOrRemove(key, value);

    public void SetOrRemove(string key, DateTime? value) => StoreOrRemove(key, value?.ToBinary());

    public void SetOrRemoveEnum<T>(string key, T? value)
        where T : struct, Enum =>
        StoreOrRemove(key, value is { } present ? present.ToInt() : null);

    public void SetOrRemove(string key, IStorable? model, bool remove = false) =>
        StoreOrRemove(key, remove ? null : model?.Serialize().InternalDictionary);

    private static T NotNull<T>(T? value, string key) => value ?? throw CreateNullException(key);

    private static InvalidOperationException CreateNullException(string where) => new($"'null' cannot be stored for '{where}'.");

    private void StoreOrRemove(string key, object? value)
    {
        if (value == null)
            Remove(key);
        else
            InternalDictionary[key] = value;
    }

    // Completes the container before storing it, so that an exception leaves the old value unchanged.
    private void SetValues<T>(string key, IEnumerable<T> values)
    {
        var list = new List<object?>();
        foreach (var value in NotNull(values, key))
            list.Add(value ?? throw CreateNullException($"{key}[{list.Count}]"));
        InternalDictionary[key] = list;
    }

    private void SetMap<T>(string key, IReadOnlyDictionary<string, T> map, Func<T, object?> store)
    {
        var stored = new Dictionary<string, object?>(NotNull(map, key).Count);
        foreach (var (name, value) in map)
            stored.Add(name, value is null ? throw CreateNullException($"{key}[{name}]") : store(value));
        InternalDictionary[key] = stored;
    }
}
