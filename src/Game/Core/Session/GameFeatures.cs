using System.Reflection;
using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

/// <summary>The features of a game, each with its own node of the save.</summary>
internal sealed class GameFeatures(Game game, StorageDictionary storage)
{
    private static readonly Dictionary<Type, Func<GameFeatures, IGameFeature>> Getters =
        TypeDiscovery.FindTypes(typeof(IGameFeature<>)).ToDictionary(type => type, type => typeof(GameFeatures)
            .GetMethod(nameof(Get), BindingFlags.Instance | BindingFlags.Public)!
            .MakeGenericMethod(type).CreateDelegate<Func<GameFeatures, IGameFeature>>());

    // Null while a feature is being created, to detect circular dependencies.
    private readonly Dictionary<Type, IGameFeature?> _features = [];
    private readonly List<(string Key, IGameFeature Feature)> _created = [];

    public T Get<T>()
        where T : class, IGameFeature<T>
    {
        if (_features.TryGetValue(typeof(T), out var known))
            return (T?)known ?? throw new InvalidOperationException($"{typeof(T).Name} needs something that needs {typeof(T).Name}.");
        _features[typeof(T)] = null;
        var feature = T.Create(storage.GetStorageDict(T.StorageKey), game);
        _features[typeof(T)] = feature;
        _created.Add((T.StorageKey, feature));
        return feature;
    }

    /// <summary>The feature that implements an interface.</summary>
    public TRole Find<TRole>()
        where TRole : class =>
        (TRole)Getters.Single(feature => feature.Key.IsAssignableTo(typeof(TRole))).Value(this);

    /// <summary>Creates the features that nothing has requested yet, and then starts all of them.</summary>
    public void Start()
    {
        foreach (var get in Getters.Values)
            get(this);
        foreach (var (_, feature) in _created)
            feature.OnGameStarted();
    }

    public void ApplicationPaused(bool isPaused)
    {
        foreach (var (_, feature) in _created)
            feature.ApplicationPaused(isPaused);
    }

    public void OnSaved(StorageController storageController, bool isLeaving)
    {
        foreach (var (_, feature) in _created)
            feature.OnSaved(storageController, isLeaving);
    }

    public void Serialize()
    {
        foreach (var (key, feature) in _created)
            storage.Set(key, feature);
    }

    /// <summary>
    /// Releases all features. If the game couldn't be created completely, this may fail for some of them. All others must still unsubscribe
    /// from objects that outlive the game.
    /// </summary>
    public void Release()
    {
        foreach (var (_, feature) in _created.ToArray())
        {
            try
            {
                feature.Release();
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
            }
        }
    }
}
