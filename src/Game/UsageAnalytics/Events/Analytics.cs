namespace Harborside.Game.UsageAnalytics;

/// <summary>Reports events of the game. Analytics receive them through <see cref="EventLogged"/>.</summary>
public static partial class Analytics
{
    /// <summary>Raised with the name and the parameters of an event. Each thread has its own listeners, because it runs another application.</summary>
    [field: ThreadStatic]
    public static event Action<string, IReadOnlyList<(string Key, object? Value)>>? EventLogged;

    public static void LogEvent(string name, params (string Key, object? Value)[] parameters) => EventLogged?.Invoke(name, parameters);

    /// <summary>Logs the event of each threshold that the value has reached or passed while it increased.</summary>
    public static void LogEventsWhenPassingThreshold(IReadOnlyList<(long Threshold, string Name)> milestones, long oldValue, long newValue)
    {
        foreach (var (threshold, name) in milestones)
        {
            if (threshold > oldValue && threshold <= newValue)
                LogEvent(name);
        }
    }

    /// <summary>Logs an event with a counter that has increased by one.</summary>
    public static void LogCount(string name, int newCount, params IEnumerable<(string Key, object? Value)> parameters) =>
        LogEvent(name, [.. parameters, ("delta", 1), ("abs_value", newCount)]);
}
