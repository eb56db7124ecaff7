namespace Harborside.Game.Analytics;

/// <summary>What is known of the player besides single events. Every event carries all of it.</summary>
public static class UserProperties
{
    public static IReadOnlyDictionary<string, object> Values => Own;

    private static Known Own => Application.Current.Own<Known>();

    public static void SetInstallId(string installId) => Own["install_id"] = installId;

    public static void SetLevelUserProperty(int level) => Own["level"] = (long)level;

    public static void SetNotificationsEnabled(bool isOn) => Own["notifications"] = isOn;

    public static void SetIAPConsumedCountUserProperty(int count) => Own["iap_consumed_count"] = (long)count;

    /// <param name="online">Seconds since the beginning of the game.</param>
    public static void SetTrackedTimeUserProperties(long online, long offline) => (Own["time_online"], Own["time_offline"]) = (online, offline);

    /// <param name="ids">Those of all running events.</param>
    public static void SetActiveLiveOpsEvents(string ids) => Own["liveops_active_events"] = ids;

    /// <summary>The town, from its first save on.</summary>
    public static void SetSaveGuid(string saveGuid) => Own["save_guid"] = saveGuid;

    public static void SetABGroup(string group) => Own["abgroup"] = group;

    public static void SetMABAbGroupUserProperty(string groups) => Own["abgroup_mab"] = groups;

    public static void SetLiveOpsAbGroupUserProperty(string groups) => Own["abgroup_liveops"] = groups;

    public static void SetLocalAbGroupUserProperty(string groups) => Own["abgroup_device"] = groups;

    private sealed class Known : Dictionary<string, object>;
}
