using System.Reflection;
using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

/// <summary>The features of one game, each on its own node of the save.</summary>
internal sealed class GameFeatures(Game game, StorageDictionary storage)
{
    private static readonly Dictionary<Type, Func<GameFeatures, IGameFeature>> Getters =
        FoundClasses.With(typeof(IGameFeature<>)).ToDictionary(type => type, type => typeof(GameFeatures)
            .GetMethod(nameof(Get), BindingFlags.Instance | BindingFlags.Public)!
            .MakeGenericMethod(type).CreateDelegate<Func<GameFeatures, IGameFeature>>());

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

    /// <summary>The feature that plays a role of which the game only knows the interface.</summary>
    public TRole Find<TRole>()
        where TRole : class =>
        (TRole)Getters.Single(feature => feature.Key.IsAssignableTo(typeof(TRole))).Value(this);

    /// <summary>Makes those that nobody has asked for yet, then lets all begin.</summary>
    public void Start()
    {
        foreach (var get in Getters.Values)
            get(this);
        foreach (var (_, feature) in _made)
            feature.OnGameStarted();
    }

    public void ApplicationPaused(bool isPaused)
    {
        foreach (var (_, feature) in _made)
            feature.ApplicationPaused(isPaused);
    }

    public void OnSaved(StorageController storageController)
    {
        foreach (var (_, feature) in _made)
            feature.OnSaved(storageController);
    }

    public void Serialize()
    {
        foreach (var (key, feature) in _made)
            storage.Set(key, feature);
    }

    /// <summary>In a game that couldn't be built, some lack what they need to end. All others must still let go of what outlives them.</summary>
    public void Release()
    {
        foreach (var (_, feature) in _made.ToArray())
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
