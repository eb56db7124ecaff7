namespace Harborside.Game.LiveOps;

/// <summary>Logs problems of an event together with its type and id.</summary>
public static class LiveOpsEventErrorLogger
{
    public static void LogWarning(LiveOpsEventType type, long id, string message) => Log.Warning(AppendId(type, id, message));

    public static void LogError(LiveOpsEventType type, long id, string message) => Log.Error(AppendId(type, id, message));

    public static string AppendId(LiveOpsEventType type, long id, string message) => $"{type} #{id}: {message}";
}
