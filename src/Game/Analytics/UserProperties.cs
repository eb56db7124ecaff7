namespace Harborside.Game.Analytics;

/// <summary>Tells the analytics services who is playing.</summary>
public static class UserProperties
{
    public static void SetLevelUserProperty(int level)
    {
    }

    public static void SetNotificationsEnabled(bool isOn)
    {
    }

    /// <param name="online">Seconds since the beginning of the game.</param>
    public static void SetTrackedTimeUserProperties(long online, long offline)
    {
    }

    /// <param name="ids">Those of all running events.</param>
    public static void SetActiveLiveOpsEvents(string ids)
    {
    }

    public static void SetLiveOpsAbGroupUserProperty(string groups)
    {
    }
}
