using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>The game data of a group of accessories, which only has a name.</summary>
[BalancePropertyClass("buildingAccessory")]
public sealed class AccessoryProperties(IPropertyDictionary node)
{
    public string? Type { get; } = node.Type;

    public string BaseKey { get; } = node.BaseKey;
}

public sealed class AccessoryPropertiesList(IReadOnlyList<AccessoryProperties> accessories) : IPropertyGroup<AccessoryPropertiesList>
{
    public static AccessoryPropertiesList Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionariesWithType("buildingAccessory", node => new AccessoryProperties(node)));

    public AccessoryProperties? GetAccessoryProperties(string baseKey) => accessories.FirstOrDefault(accessory => accessory.BaseKey == baseKey);

    /// <summary>Logs and skips keys without accessories.</summary>
    public IReadOnlyList<AccessoryProperties> GetAllAccessoryProperties(IEnumerable<string> baseKeys) =>
    [
        .. baseKeys.Where(baseKey =>
        {
            var isKnown = GetAccessoryProperties(baseKey) != null;
            if (!isKnown)
                Log.Error($"Invalid key for {nameof(AccessoryProperties)}: '{baseKey}'");
            return isKnown;
        }).Select(baseKey => GetAccessoryProperties(baseKey)!),
    ];
}
