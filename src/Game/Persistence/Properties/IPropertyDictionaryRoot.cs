namespace Harborside.Game.Persistence;

/// <summary>The whole of the game data, from which property classes take their group or family.</summary>
public interface IPropertyDictionaryRoot
{
    bool HasPropertyDictionary(string baseKey);

    IPropertyDictionary GetPropertyDictionary(string baseKey);

    /// <summary>All top-level groups of a family, in the order of the file.</summary>
    IReadOnlyList<T> GetPropertyDictionariesWithType<T>(string type, Func<IPropertyDictionary, T> converter);
}
