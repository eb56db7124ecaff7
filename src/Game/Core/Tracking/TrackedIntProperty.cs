namespace Harborside.Game.Core;

public sealed class TrackedIntProperty(int value) : TrackedProperty<int>(value)
{
    /// <summary>Returns the new value.</summary>
    public int Increment(int delta = 1)
    {
        UpdateValue(Value + delta);
        return Value;
    }
}
