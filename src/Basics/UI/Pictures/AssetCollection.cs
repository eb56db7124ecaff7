namespace Harborside.Game.UI;

/// <summary>Finds assets by their keys. They can be replaced until the program ends, for example by those of an event.</summary>
/// <typeparam name="TValue">The type of the assets. Nullable if <see cref="Fallback"/> can be null.</typeparam>
public abstract class AssetCollection<TSelf, TKey, TValue>
    where TSelf : AssetCollection<TSelf, TKey, TValue>, new()
    where TKey : notnull
    where TValue : class?
{
    private static readonly TSelf Instance = new();

    // Most collections never change. They can also be read by threads without an application.
    private static volatile bool _hasChanges;

    private static Changes Changed => Application.Current.GetSingleton<Changes>();

    public static bool ContainsAsset(TKey key) => Find(key) != null;

    /// <summary>Returns the asset. If there is none, logs a warning and returns the <see cref="Fallback"/>.</summary>
    public static TValue GetAsset(TKey key)
    {
        if (Find(key) is { } asset)
            return asset;
        Log.Warning($"Couldn't find asset '{key}' in '{typeof(TSelf).Name}' Asset Collection");
        return Instance.Fallback;
    }

    /// <inheritdoc cref="UpdateAsset"/>
    public static void AddAsset(TKey key, TValue value) => UpdateAsset(key, value);

    /// <summary>Adds or replaces an asset.</summary>
    public static void UpdateAsset(TKey key, TValue value) => Change(changes => changes[key] = value);

    public static void RemoveAsset(TKey key) => Change(changes => changes[key] = null);

    /// <summary>Restores the original asset.</summary>
    public static void ResetAsset(TKey key) => Change(changes => changes.Remove(key));

    /// <summary>What is used for keys without an asset: that of the default key.</summary>
    protected virtual TValue Fallback => FindAsset(default!)!;

    /// <summary>Returns null if the key has no asset.</summary>
    protected abstract TValue? FindAsset(TKey key);

    private static TValue? Find(TKey key) =>
        _hasChanges && Application.IsRunning && Changed.TryGetValue(key, out var changed) ? changed : Instance.FindAsset(key);

    private static void Change(Action<Changes> change)
    {
        _hasChanges = true;
        change(Changed);
    }

    private sealed class Changes : Dictionary<TKey, TValue?>;
}
