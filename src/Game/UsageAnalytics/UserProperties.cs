namespace Harborside.Game.UsageAnalytics;

/// <summary>Properties of the player that all analytics events contain.</summary>
public static class UserProperties
{
    // The limit of most analytics services.
    private const int MaxUserPropertyValueLength = 36;
    private const int MaxMABAbGroupsUserProperties = 3;

    public static IReadOnlyDictionary<string, object> Values => Own;

    private static Known Own => Application.Current.GetSingleton<Known>();

    public static void SetUserProperty(string key, object value)
    {
        Own[key] = value;
        if (value is "")
            LichenAnalytics.RemoveUserProperty(LichenUserPropertyType.User, key);
        else
            LichenAnalytics.SetUserProperty(LichenUserPropertyType.User, key, value);
    }

    /// <summary>Sets a list of A/B groups, which is cut into several properties if it is long: "abgroup", "abgroup_1", "abgroup_2".</summary>
    /// <param name="appendFirstGroup">Whether the first property has a number, too.</param>
    public static void SetAbGroupUserProperty(string baseKey, string groups, int maxUserProperties, bool appendFirstGroup = false)
    {
        var pieces = groups.Chunk(MaxUserPropertyValueLength).Select(piece => new string(piece)).ToList();
        for (var index = 0; index < maxUserProperties; index++)
            SetUserProperty(index == 0 && !appendFirstGroup ? baseKey : $"{baseKey}_{index}", pieces.ElementAtOrDefault(index) ?? "");
        foreach (var piece in pieces.Skip(maxUserProperties))
        {
            Log.Error(
                $"Too many ab groups to fit into {maxUserProperties} user properties for '{baseKey}'. "
                + $"Excess groups will not be tracked:\n{piece}");
        }
    }

    public static void SetInstallId(string installId) => SetUserProperty("install_id", installId);

    public static void SetLevelUserProperty(int level) => SetUserProperty("level", (long)level);

    public static void SetNotificationsEnabled(bool isOn) => SetUserProperty("notifications", isOn);

    public static void SetIAPConsumedCountUserProperty(int count) => SetUserProperty("iap_consumed_count", (long)count);

    /// <param name="online">The time online since the game was begun, in seconds.</param>
    public static void SetTrackedTimeUserProperties(long online, long offline)
    {
        SetUserProperty("time_online", online);
        SetUserProperty("time_offline", offline);
    }

    /// <param name="ids">The IDs of all running events.</param>
    public static void SetActiveLiveOpsEvents(string ids) => SetUserProperty("liveops_active_events", ids);

    /// <summary>Sets the ID of the player's town, which exists from its first save on.</summary>
    public static void SetSaveGuid(string saveGuid) => SetUserProperty("save_guid", saveGuid);

    public static void SetABGroup(string group) => SetUserProperty("abgroup", group);

    public static void SetMABAbGroupUserProperty(string groups) => SetAbGroupUserProperty("abgroup_mab", groups, MaxMABAbGroupsUserProperties);

    public static void SetLiveOpsAbGroupUserProperty(string groups) => SetAbGroupUserProperty("abgroup_liveops", groups, maxUserProperties: 1);

    public static void SetLocalAbGroupUserProperty(string groups) => SetAbGroupUserProperty("abgroup_device", groups, maxUserProperties: 1);

    private sealed class Known : Dictionary<string, object>;
}
