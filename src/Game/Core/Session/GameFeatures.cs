using System.Reflection;
using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

/// <summary>The features of one game, each on its own node of the save.</summary>
internal sealed class GameFeatures(Game game, StorageDictionary storage)
{
    private static readonly Action<GameFeatures>[] Getters =
    [
        .. FoundClasses.With(typeof(IGameFeature<>)).Select(type => typeof(GameFeatures)
            .GetMethod(nameof(Make), BindingFlags.Instance | BindingFlags.NonPublic)!
            .MakeGenericMethod(type).CreateDelegate<Action<GameFeatures>>()),
    ];

    // Null while a feature is being made.
    private readonly Dictionary<Type, IGameFeature?> _features = [];
    private readonly List<(string Key, IGameFeature Feature)> _made = [];

    public T Get<T>()
        where T : class, IGameFeature<T>
    {
        if (_features.TryGetValue(typeof(T), out var known))
            return (T?)known ?? throw new InvalidOperationException($"{typeof(T).Name} needs something that needs {typeof(T).Name}.");
        _features[typeof(T)] = null;
        var feature = T.Create(storage.GetStorageDict(T.StorageKey), game);
        _features[typeof(T)] = feature;
        _made.Add((T.StorageKey, feature));
        return feature;
    }

    /// <summary>Makes those that nobody has asked for yet, then lets all begin.</summary>
    public void Start()
    {
        foreach (var get in Getters)
            get(this);
        foreach (var (_, feature) in _made)
            feature.OnGameStarted();
    }

    public void ApplicationPaused(bool isPaused)
    {
        foreach (var (_, feature) in _made)
            feature.ApplicationPaused(isPaused);
    }

    public void Serialize()
    {
        foreach (var (key, feature) in _made)
            storage.Set(key, feature);
    }

    public void Release()
    {
        foreach (var (_, feature) in _made)
            feature.Release();
    }

    private void Make<T>()
        where T : class, IGameFeature<T> =>
        Get<T>();
}
