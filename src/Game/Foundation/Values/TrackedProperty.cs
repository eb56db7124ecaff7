namespace Harborside.Game.Foundation;

/// <summary>A value that others may read and follow. Its owner keeps the writable <see cref="TrackedProperty{T}"/> to itself.</summary>
public class TrackedPropertyReadOnly<T>(T value)
{
    public T Value { get; private set; } = value;

    /// <summary>Hands over the old and the new value, also when both are equal.</summary>
    public event Action<T, T>? ValueChangedEvent;

    public override string ToString() => $"{Value}";

    protected void SetValue(T value)
    {
        var old = Value;
        Value = value;
        ValueChangedEvent?.Invoke(old, Value);
    }
}

public class TrackedProperty<T>(T value) : TrackedPropertyReadOnly<T>(value)
{
    public virtual void UpdateValue(T value) => SetValue(value);
}
