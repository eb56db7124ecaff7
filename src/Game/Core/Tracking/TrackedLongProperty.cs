namespace Harborside.Game.Core;

public sealed class TrackedLongProperty(long value) : TrackedProperty<long>(value)
{
    public void Increment(long delta = 1) => UpdateValue(Value + delta);
}
