namespace Harborside.Game.Analytics;

/// <summary>Reports what happens in the game to whoever wants to know it.</summary>
public static partial class AnalyticsEvents
{
    /// <summary>Hands over the name of the event and its parameters.</summary>
    public static event Action<string, IReadOnlyList<(string Key, object? Value)>>? EventLogged;

    public static void LogEvent(string name, params (string Key, object? Value)[] parameters) => EventLogged?.Invoke(name, parameters);

    /// <summary>Logs the events of all milestones that the value passed or reached on its way up.</summary>
    public static void LogEventsWhenPassingThreshold(IReadOnlyList<(long Threshold, string Name)> milestones, long oldValue, long newValue)
    {
        foreach (var (threshold, name) in milestones)
        {
            if (threshold > oldValue && threshold <= newValue)
                LogEvent(name);
        }
    }

    /// <summary>Logs that a counter went up by one.</summary>
    public static void LogCount(string name, int newCount, params IEnumerable<(string Key, object? Value)> parameters) =>
        LogEvent(name, [.. parameters, ("delta", 1), ("abs_value", newCount)]);
}
