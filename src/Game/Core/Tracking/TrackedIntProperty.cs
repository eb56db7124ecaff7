namespace Harborside.Game.Core;

public sealed class TrackedIntProperty(int value) : TrackedProperty<int>(value)
{
    public void Increment(int delta = 1) => UpdateValue(Value + delta);
}
