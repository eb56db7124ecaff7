using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.Persistence;

/// <summary>Reads values that are used often, and keys of buildings.</summary>
public static class PropertyDictionaryExtensions
{
    // Game data from a server must not fill the memory with copies of a building.
    private const int MaximumAmount = 1000;

    /// <summary>Reads a value once and keeps it.</summary>
    public static PersistentProperty<T> GetPersistentProperty<T>(this IPropertyDictionary node, string key) => new(node, key);

    public static PersistentProperty<T> GetOptionalPersistentProperty<T>(this IPropertyDictionary node, string key, T defaultValue) =>
        new(node, key, defaultValue);

    /// <summary>Reads a required property that contains the key of a building.</summary>
    public static T GetBuildingProperties<T>(this IPropertyDictionary node, IBuildingPropertiesList<T> buildings, string key)
        where T : class, IBuildingProperties
    {
        var baseKey = node.GetProperty<string>(key);
        return buildings.GetBuildingProperties(baseKey)
            ?? throw new KeyNotFoundException($"Building base key for property key '{node.GetFullKey(key)}' does not exist: '{baseKey}'.");
    }

    public static T? GetOptionalBuildingProperties<T>(this IPropertyDictionary node, IBuildingPropertiesList<T> buildings, string key)
        where T : class, IBuildingProperties =>
        node.HasProperty(key) ? node.GetBuildingProperties(buildings, key) : null;

    public static IReadOnlyList<T> GetOptionalBuildingPropertiesList<T>(this IPropertyDictionary node, IBuildingPropertiesList<T> buildings, string key)
        where T : class, IBuildingProperties =>
        node.HasProperty(key) ? node.GetBuildingPropertiesList(buildings, key) : [];

    /// <summary>Reads a required list of building keys.</summary>
    public static IReadOnlyList<T> GetBuildingPropertiesList<T>(this IPropertyDictionary node, IBuildingPropertiesList<T> buildings, string key)
        where T : class, IBuildingProperties
    {
        var baseKeys = node.GetPropertyList<string>(key);
        var found = buildings.GetAllBuildingProperties(baseKeys);
        return found.Count == baseKeys.Count
            ? found
            : throw new KeyNotFoundException(
                $"Building base key list for property key '{node.GetFullKey(key)}' contains invalid building keys: {string.Join(",", baseKeys)}");
    }

    /// <summary>Reads a value such as "tower,2,hut,1" into a list that contains each building as often as its amount says.</summary>
    public static IReadOnlyList<T> GetBuildingPropertiesAmountList<T>(this IPropertyDictionary node, IBuildingPropertiesList<T> buildings, string key)
        where T : class, IBuildingProperties
    {
        var amounts = node.GetProperty<Currencies>(key);
        var found = new List<T>();
        for (var index = 0; index < amounts.KeyCount; index++)
        {
            var (baseKey, amount) = amounts.GetCurrency(index);
            var building = buildings.GetBuildingProperties(baseKey)
                ?? throw new KeyNotFoundException($"Couldn't find {typeof(T).Name} for Building base key '{baseKey}'");
            if (amount > MaximumAmount - found.Count)
                throw new FormatException($"'{node.GetFullKey(key)}' contains more than {MaximumAmount} buildings");
            found.AddRange(Enumerable.Repeat(building, (int)Math.Max(0, amount)));
        }
        return found;
    }
}
