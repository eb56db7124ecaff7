namespace Harborside.Game.Analytics;

/// <summary>Reports what happens in the game to whoever wants to know it.</summary>
public static partial class AnalyticsEvents
{
    /// <summary>Hands over the name of the event and its parameters.</summary>
    public static event Action<string, IReadOnlyList<(string Key, object? Value)>>? EventLogged;

    public static void LogEvent(string name, params (string Key, object? Value)[] parameters) => EventLogged?.Invoke(name, parameters);
}
