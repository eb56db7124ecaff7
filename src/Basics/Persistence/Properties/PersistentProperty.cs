namespace Harborside.Game.Persistence;

/// <summary>A value of the game data that is parsed only once, because it is used often.</summary>
public sealed class PersistentProperty<T>(T value)
{
    public PersistentProperty(IPropertyDictionary properties, string key)
        : this(properties.GetProperty<T>(key))
    {
    }

    public PersistentProperty(IPropertyDictionary properties, string key, T defaultValue)
        : this(properties.GetOptionalProperty(key, defaultValue))
    {
    }

    /// <summary>Only raised by <see cref="FireValueChangedEvent"/>.</summary>
    public event Action<T>? ValueChangedEvent;

    public T Value { get; set; } = value;

    public void FireValueChangedEvent(T newValue) => ValueChangedEvent?.Invoke(newValue);

    public static implicit operator T(PersistentProperty<T> property) => property.Value;
}
