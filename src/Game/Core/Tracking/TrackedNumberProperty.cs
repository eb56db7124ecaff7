using System.Numerics;

namespace Harborside.Game.Core;

public abstract class TrackedNumberProperty<T>(T value) : TrackedProperty<T>(value)
    where T : INumber<T>
{
    /// <summary>Returns the new value.</summary>
    public T Increment(T delta)
    {
        UpdateValue(Value + delta);
        return Value;
    }

    /// <inheritdoc cref="Increment(T)"/>
    public T Increment() => Increment(T.One);
}

public sealed class TrackedIntProperty(int value) : TrackedNumberProperty<int>(value);

public sealed class TrackedLongProperty(long value) : TrackedNumberProperty<long>(value);

public sealed class TrackedDecimalProperty(decimal value) : TrackedNumberProperty<decimal>(value);

public sealed class TrackedBoolProperty(bool value) : TrackedProperty<bool>(value);
