namespace Harborside.Game.Persistence;

/// <summary>A value of the game data that is parsed only once, because it is used often.</summary>
public sealed class PersistentProperty<T>(IPropertyDictionary properties, string key)
{
    public T Value { get; } = properties.GetProperty<T>(key);

    public static implicit operator T(PersistentProperty<T> property) => property.Value;
}
