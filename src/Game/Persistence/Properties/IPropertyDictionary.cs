namespace Harborside.Game.Persistence;

/// <summary>One group of the game data, from which a property class reads its values when it is built.</summary>
public interface IPropertyDictionary
{
    /// <summary>The group's own name.</summary>
    string BaseKey { get; }

    /// <summary>The value of the group's "type", by which families of groups are found.</summary>
    string? Type { get; }

    bool HasProperty(string key);

    /// <summary>A required value, from a server's override if there is one that can be read.</summary>
    T GetProperty<T>(string key);

    T GetOptionalProperty<T>(string key, T defaultValue);

    /// <summary>A required list such as "[1,2,3]", or "[Cash,5|Gold,1]" where the elements themselves hold commas.</summary>
    IReadOnlyList<T> GetPropertyList<T>(string key);

    /// <summary>The list, or an empty one.</summary>
    IReadOnlyList<T> GetOptionalPropertyList<T>(string key);

    T GetNestedPropertyDictionary<T>(string baseKey, Func<IPropertyDictionary, T> converter);

    /// <summary>All groups directly below that have this type, in the order of the file.</summary>
    IReadOnlyList<T> GetAllNestedPropertyDictionariesWithType<T>(string type, Func<IPropertyDictionary, T> converter);

    /// <summary>The name as messages show it: with the names of all groups around it.</summary>
    string GetFullKey(string key);
}
