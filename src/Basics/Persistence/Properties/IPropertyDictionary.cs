namespace Harborside.Game.Persistence;

/// <summary>One group of game data, from which a class reads its values when it is created.</summary>
public interface IPropertyDictionary
{
    /// <summary>The group's own name, without the groups around it.</summary>
    string BaseKey { get; }

    /// <summary>The value of the group's "type" key. Groups of the same type can be read as a list.</summary>
    string? Type { get; }

    bool HasProperty(string key);

    /// <summary>A required value. If a server overrides it with a valid value, that one is returned.</summary>
    T GetProperty<T>(string key);

    T GetOptionalProperty<T>(string key, T defaultValue);

    /// <summary>
    /// A required list such as "[1,2,3]". If the elements contain commas, they are separated by "|", as in "[Cash,5|Gold,1]".
    /// </summary>
    IReadOnlyList<T> GetPropertyList<T>(string key);

    /// <summary>The list, or an empty list if the key is missing.</summary>
    IReadOnlyList<T> GetOptionalPropertyList<T>(string key);

    T GetNestedPropertyDictionary<T>(string baseKey, Func<IPropertyDictionary, T> converter);

    /// <summary>All direct subgroups of this type, in the order of the file.</summary>
    IReadOnlyList<T> GetAllNestedPropertyDictionariesWithType<T>(string type, Func<IPropertyDictionary, T> converter);

    /// <summary>The key for messages, preceded by the names of all groups around it.</summary>
    string GetFullKey(string key);
}
