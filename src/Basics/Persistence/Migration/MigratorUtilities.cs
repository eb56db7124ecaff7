using System.Diagnostics.CodeAnalysis;

namespace Harborside.Game.Persistence;

/// <summary>Reads and moves the stored values that a migration step changes. Values of an unexpected type count as missing.</summary>
public static class MigratorUtilities
{
    public static bool MigratorTryGetValue<T>(this Dictionary<string, object?> map, string key, [MaybeNullWhen(false)] out T value)
    {
        var isFound = map.GetValueOrDefault(key) is T;
        value = isFound ? (T)map[key]! : default;
        return isFound;
    }

    /// <summary>Reads a list without duplicates.</summary>
    public static bool MigratorTryGetValue<T>(this Dictionary<string, object?> map, string key, [NotNullWhen(true)] out HashSet<T>? set)
    {
        set = map.GetValueOrDefault(key) is List<object?> list && list.TrueForAll(item => item is T) ? [.. list.Cast<T>()] : null;
        return set != null;
    }

    public static T MigratorGetValue<T>(this Dictionary<string, object?> map, string key, T defaultValue) =>
        map.GetValueOrDefault(key) is T value ? value : defaultValue;

    public static bool MigratorTryGetStorage(
        this Dictionary<string, object?> map, string key, [NotNullWhen(true)] out Dictionary<string, object?>? storage) =>
        map.MigratorTryGetValue(key, out storage);

    /// <summary>Follows a path of nested maps.</summary>
    public static bool MigratorTryGetStorage(
        this Dictionary<string, object?> map, [NotNullWhen(true)] out Dictionary<string, object?>? storage, params IReadOnlyList<string> keys)
    {
        storage = keys.Count == 0 ? null : keys.Aggregate(map, (node, key) => (node?.GetValueOrDefault(key) as Dictionary<string, object?>)!);
        return storage != null;
    }

    /// <summary>The nested map, which is created if it is missing.</summary>
    public static Dictionary<string, object?> MigratorGetStorage(this Dictionary<string, object?> map, string key)
    {
        if (!map.MigratorTryGetStorage(key, out var storage))
            map[key] = storage = [];
        return storage;
    }

    /// <summary>Moves a nested map to the same key of another map, if it exists.</summary>
    public static void MigratorTryMoveStorage(this Dictionary<string, object?> from, Dictionary<string, object?> to, string key)
    {
        if (!from.MigratorTryGetStorage(key, out var storage))
            return;
        to[key] = storage;
        from.Remove(key);
    }
}
