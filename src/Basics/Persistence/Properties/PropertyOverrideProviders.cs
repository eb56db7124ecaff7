namespace Harborside.Game.Persistence;

/// <summary>
/// Merges the overrides of game data from all servers. The providers are in order of priority: the first that contains a key wins.
/// </summary>
public sealed class PropertyOverrideProviders(IReadOnlyList<IPropertyOverrideProvider> providers)
{
    private bool _areIgnored;

    /// <summary>The overrides of all servers, with the names of their providers.</summary>
    public IReadOnlyDictionary<string, (string Value, string Provider)> GetAllPropertyOverrides()
    {
        var merged = new OrderedDictionary<string, (string, string)>();
        foreach (var provider in _areIgnored ? [] : providers)
        {
            foreach (var (key, value) in provider.GetPropertyOverrides() ?? new Dictionary<string, string>())
                merged.TryAdd(key, (value, provider.GetType().Name));
        }
        return merged;
    }

    public IReadOnlyList<IPropertyOverrideProvider> GetPropertyOverrideProviders() => providers;

    /// <summary>Ignores all overrides until the program ends. Returns false if there are none.</summary>
    public bool TryIgnore()
    {
        if (GetAllPropertyOverrides() is not { Count: > 0 } overrides)
            return false;
        _areIgnored = true;
        Log.Error($"No game could be created with the property overrides, so all will be ignored: {string.Join(", ", overrides.Keys)}");
        return true;
    }
}
