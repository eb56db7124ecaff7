namespace Harborside.Game.Core;

public sealed class TrackedLongProperty(long value) : TrackedProperty<long>(value)
{
    /// <summary>Returns the new value.</summary>
    public long Increment(long delta = 1)
    {
        UpdateValue(Value + delta);
        return Value;
    }
}
