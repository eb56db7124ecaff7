namespace Harborside.Game.Persistence;

public static class PropertyDictionaryExtensions
{
    /// <summary>Reads a value once and keeps it.</summary>
    public static PersistentProperty<T> GetPersistentProperty<T>(this IPropertyDictionary node, string key) => new(node, key);

    public static PersistentProperty<T> GetOptionalPersistentProperty<T>(this IPropertyDictionary node, string key, T defaultValue) =>
        new(node, key, defaultValue);
}
