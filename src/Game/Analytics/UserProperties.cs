namespace Harborside.Game.Analytics;

/// <summary>Properties of the player that all analytics events contain.</summary>
public static class UserProperties
{
    public static IReadOnlyDictionary<string, object> Values => Own;

    private static Known Own => Application.Current.GetSingleton<Known>();

    public static void SetInstallId(string installId) => Own["install_id"] = installId;

    public static void SetLevelUserProperty(int level) => Own["level"] = (long)level;

    public static void SetNotificationsEnabled(bool isOn) => Own["notifications"] = isOn;

    public static void SetIAPConsumedCountUserProperty(int count) => Own["iap_consumed_count"] = (long)count;

    /// <param name="online">The time online since the game was begun, in seconds.</param>
    public static void SetTrackedTimeUserProperties(long online, long offline) => (Own["time_online"], Own["time_offline"]) = (online, offline);

    /// <param name="ids">The IDs of all running events.</param>
    public static void SetActiveLiveOpsEvents(string ids) => Own["liveops_active_events"] = ids;

    /// <summary>Sets the ID of the player's town, which exists from its first save on.</summary>
    public static void SetSaveGuid(string saveGuid) => Own["save_guid"] = saveGuid;

    public static void SetABGroup(string group) => Own["abgroup"] = group;

    public static void SetMABAbGroupUserProperty(string groups) => Own["abgroup_mab"] = groups;

    public static void SetLiveOpsAbGroupUserProperty(string groups) => Own["abgroup_liveops"] = groups;

    public static void SetLocalAbGroupUserProperty(string groups) => Own["abgroup_device"] = groups;

    private sealed class Known : Dictionary<string, object>;
}
