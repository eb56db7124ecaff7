namespace Harborside.Game.Persistence;

/// <summary>All servers that override game data, the most important first: the first that names a key wins.</summary>
/// <param name="storage">Remembers what no game could be built with.</param>
public sealed class PropertyOverrideProviders(IReadOnlyList<IPropertyOverrideProvider> providers, StorageDictionary storage) : IStorable
{
    private const string RefusedKey = "Refused";

    private Dictionary<string, string> _refused = storage.GetDictionary<string>(RefusedKey);

    /// <summary>None as long as the servers say what was refused.</summary>
    public IReadOnlyDictionary<string, (string Value, string Provider)> GetAllPropertyOverrides()
    {
        var merged = Merge();
        if (merged.Count == _refused.Count && merged.All(entry => _refused.GetValueOrDefault(entry.Key) == entry.Value.Value))
            merged.Clear();
        return merged;
    }

    /// <summary>Does without the present overrides until the servers say something else. False when there are none.</summary>
    public bool TryRefuse()
    {
        if (GetAllPropertyOverrides() is not { Count: > 0 } overrides)
            return false;
        _refused = overrides.ToDictionary(entry => entry.Key, entry => entry.Value.Value);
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
