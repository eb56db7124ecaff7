namespace Harborside.Game.Persistence;

/// <summary>The complete game data, from which classes take their own group or all groups of a type.</summary>
public interface IPropertyDictionaryRoot
{
    bool HasNestedPropertyDictionary(string baseKey);

    IPropertyDictionary GetPropertyDictionary(string baseKey);

    /// <summary>All top-level groups of this type, in the order of the file.</summary>
    IReadOnlyList<T> GetPropertyDictionariesWithType<T>(string type, Func<IPropertyDictionary, T> converter);
}
