namespace Harborside.Game.Persistence;

/// <summary>All servers that override game data, the most important first: the first that names a key wins.</summary>
public sealed class PropertyOverrideProviders(IReadOnlyList<IPropertyOverrideProvider> providers)
{
    public IReadOnlyDictionary<string, (string Value, string Provider)> GetAllPropertyOverrides()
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
