using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Harborside.Game.Persistence;

/// <summary>An object whose state is stored in a <see cref="SaveFile"/>.</summary>
public interface ICanSerialize
{
    SaveObject Serialize();
}

/// <summary>
/// A node of a <see cref="SaveFile"/>: typed access to a map from keys to stored values. Unlike with <see cref="StorageDictionary"/>,
/// reading never changes the tree, and storing null removes the key.
/// </summary>
public sealed class SaveObject(Dictionary<string, object?> data)
{
    // The two highest bits of a stored date contain its DateTimeKind.
    private const long DateTicksMask = 0x3FFF_FFFF_FFFF_FFFF;

    public SaveObject()
        : this([])
    {
    }

    public Dictionary<string, object?> Data { get; } = data;

    public bool Contains(string key) => Data.ContainsKey(key);

    public void Set(string key, bool? value) => Store(key, value);

    public void Set(string key, int value) => Store(key, value);

    public void Set(string key, long value) => Store(key, value);

    public void Set(string key, long? value) => Store(key, value);

    public void Set(string key, float value) => Store(key, value);

    public void Set(string key, double? value) => Store(key, value);

    public void Set(string key, string? value) => Store(key, value);

    public void Set(string key, DateTime value) => Store(key, value.ToBinary());

    public void SetEnum<T>(string key, T value)
        where T : struct, Enum =>
        Store(key, value.ToInt());

    public void Set(string key, ICanSerialize? model) => Store(key, model?.Serialize().Data);

    public void Set(string key, IReadOnlyDictionary<string, uint>? map) =>
        Store(key, map?.ToDictionary(entry => entry.Key, object? (entry) => entry.Value));

    public void SetNullable(string key, object? value) => Store(key, value);

    public void Set<T>(string key, IReadOnlyDictionary<string, T>? models)
        where T : ICanSerialize =>
        Store(key, models?.ToDictionary(entry => entry.Key, object? (entry) => entry.Value.Serialize().Data));

    public void Set<T>(string key, Queue<T>? models)
        where T : ICanSerialize =>
        Store(key, models?.Select(object? (model) => model.Serialize().Data).ToList());

    public T Get<T>(string key, T defaultValue) => Data.TryGetValue(key, out var value) ? (T)value! : defaultValue;

    /// <summary>The stored date, or the default value if the key is missing or isn't a valid date.</summary>
    public DateTime Get(string key, DateTime defaultValue) =>
        TryGet(key, out long date) && (date & DateTicksMask) <= DateTime.MaxValue.Ticks ? DateTime.FromBinary(date) : defaultValue;

    public T GetEnum<T>(string key, T defaultValue)
        where T : struct, Enum =>
        Get<int?>(key, null) is { } number ? number.ToEnum<T>() : defaultValue;

    public bool TryGet(string key, [NotNullWhen(true)] out string? value) => TryGet<string>(key, out value);

    public bool TryGet(string key, out long value) => TryGet<long>(key, out value);

    public bool TryGet(string key, [NotNullWhen(true)] out SaveObject? node)
    {
        node = TryGet(key, out Dictionary<string, object?>? map) ? new SaveObject(map) : null;
        return node != null;
    }

    /// <summary>The child node. If it is missing, a new one that isn't part of the tree until it is stored.</summary>
    public SaveObject GetStorageDict(string key) => new(Get<Dictionary<string, object?>?>(key, null) ?? []);

    public Dictionary<string, uint> GetDictionaryUInt(string key) =>
        GetStorageDict(key).Data.ToDictionary(entry => entry.Key, entry => (uint)entry.Value!);

    /// <summary>The stored model, or a new one, which isn't stored yet.</summary>
    public T GetModel<T>(string key, Func<SaveObject, T> create, Func<T> createNew) => TryGet(key, out SaveObject? node) ? create(node) : createNew();

    public Dictionary<string, T> GetDictionaryModel<T>(string key, Func<SaveObject, T> create) =>
        GetStorageDict(key).Data.ToDictionary(entry => entry.Key, entry => create(new SaveObject((Dictionary<string, object?>)entry.Value!)));

    /// <summary>The stored models; null for each empty entry.</summary>
    public Queue<T?> GetQueueModel<T>(string key, Func<SaveObject, T> create) =>
        new(Get<List<object?>>(key, []).Select(item => item is Dictionary<string, object?> node ? create(new SaveObject(node)) : default));

    /// <summary>The whole tree as a text for the log.</summary>
    public override string ToString() => Write(Data);

    private static string Write(object? value) => value switch
    {
        Dictionary<string, object?> map => $"{{{string.Join(',', map.Select(entry => $"{entry.Key}:{Write(entry.Value)}"))}}}",
        IEnumerable<object?> list => $"[{string.Join(',', list.Select(Write))}]",
        _ => string.Create(CultureInfo.InvariantCulture, $"{value}"),
    };

    private bool TryGet<T>(string key, [NotNullWhen(true)] out T? value)
    {
        if (Data.GetValueOrDefault(key) is T stored)
        {
            value = stored;
            return true;
        }
        value = default;
        return false;
    }

    private void Store(string key, object? value)
    {
        if (value == null)
            Data.Remove(key);
        else
            Data[key] = value;
    }
}
