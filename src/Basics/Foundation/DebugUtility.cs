namespace Harborside.Game.Foundation;

/// <summary>The log of a service whose messages begin with the name of the service, not with that of a class.</summary>
public sealed class DebugUtility(string packageName)
{
    public void LogWarning(string message) => Engine.Log.Warning($"[{packageName}] {message}");

    public void LogError(string message) => Engine.Log.Error($"[{packageName}] {message}");

    /// <summary>Logs a message as a warning or an error. Plain messages and failed assertions are dropped.</summary>
    public void Log(string message, LogType level)
    {
        if (level is LogType.Warning)
            LogWarning(message);
        else if (level is not (LogType.Log or LogType.Assert))
            LogError(message);
    }
}
