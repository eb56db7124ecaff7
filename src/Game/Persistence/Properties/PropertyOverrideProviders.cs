namespace Harborside.Game.Persistence;

/// <summary>
/// Merges the overrides of game data from all servers. The providers are in order of priority: the first that contains a key wins.
/// </summary>
/// <param name="storage">Stores the refused overrides: those with which no game could be created.</param>
public sealed class PropertyOverrideProviders(IReadOnlyList<IPropertyOverrideProvider> providers, StorageDictionary storage) : IStorable
{
    private const string RefusedKey = "RefusedTogether";

    private Dictionary<string, string> _refused = storage.GetDictionary<string>(RefusedKey);

    /// <summary>The overrides of all servers. Empty while they are the same as the refused ones.</summary>
    public IReadOnlyDictionary<string, (string Value, string Provider)> GetAllPropertyOverrides()
    {
        var merged = Merge();
        if (merged.Count == _refused.Count && merged.All(entry => _refused.GetValueOrDefault(entry.Key) == entry.Value.Value))
            merged.Clear();
        return merged;
    }

    /// <summary>Ignores the current overrides until the servers send different ones. Returns false if there are none.</summary>
    public bool TryRefuse()
    {
        if (GetAllPropertyOverrides() is not { Count: > 0 } overrides)
            return false;
        _refused = overrides.ToDictionary(entry => entry.Key, entry => entry.Value.Value);
        Log.Error($"No game could be created with the property overrides, so all will be ignored: {string.Join(", ", _refused.Keys)}");
        return true;
    }

    public StorageDictionary Serialize()
    {
        storage.Set(RefusedKey, _refused);
        return storage;
    }

    private OrderedDictionary<string, (string Value, string Provider)> Merge()
    {
        var merged = new OrderedDictionary<string, (string, string)>();
        foreach (var provider in providers)
        {
            foreach (var (key, value) in provider.GetPropertyOverrides() ?? new Dictionary<string, string>())
                merged.TryAdd(key, (value, provider.GetType().Name));
        }
        return merged;
    }
}
