using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>The game data of a variation of a building's picture.</summary>
[BalancePropertyClass("buildingAccessory")]
public sealed class AccessoryProperties(IPropertyDictionary node)
{
    public string BaseKey => node.BaseKey;

    public string? Type => node.Type;
}

public sealed class AccessoryPropertiesList(IPropertyDictionaryRoot root) : IPropertyGroup<AccessoryPropertiesList>
{
    private readonly IReadOnlyList<AccessoryProperties> _accessories =
        root.GetPropertyDictionariesWithType("buildingAccessory", static node => new AccessoryProperties(node));

    public static AccessoryPropertiesList Create(IPropertyDictionaryRoot root, Properties properties) => new(root);

    public AccessoryProperties? GetAccessoryProperties(string baseKey) => _accessories.First(accessory => accessory.BaseKey == baseKey);

    /// <summary>The variations with the given keys, in the same order. Logs and skips unknown keys.</summary>
    public IReadOnlyList<AccessoryProperties> GetAllAccessoryProperties(IEnumerable<string> baseKeys)
    {
        var found = new List<AccessoryProperties>();
        foreach (var baseKey in baseKeys)
        {
            if (!found.AddIfNotNull(GetAccessoryProperties(baseKey)))
                Log.Error($"Invalid key for {nameof(AccessoryProperties)}: '{baseKey}'");
        }
        return found;
    }
}
