namespace Harborside.Game.Foundation;

/// <summary>A value that other code can read and observe. Only its owner has the writable <see cref="TrackedProperty{T}"/>.</summary>
public class TrackedPropertyReadOnly<T>(T value)
{
    public T Value { get; private set; } = value;

    /// <summary>Raised after each update, with the old and the new value, even if both are equal.</summary>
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
