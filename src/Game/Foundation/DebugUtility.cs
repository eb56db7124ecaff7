namespace Harborside.Game.Foundation;

/// <summary>The log of a service whose messages begin with the name of the service, not with that of a class.</summary>
public sealed class DebugUtility(string packageName)
{
    public void LogWarning(string message) => Log.Warning($"[{packageName}] {message}");

    public void LogError(string message) => Log.Error($"[{packageName}] {message}");
}
