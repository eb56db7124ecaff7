using System.Globalization;
using Harborside.Game.Device;

namespace Harborside.Game.UsageAnalytics;

public static partial class Analytics
{
    public static void SettingsMusicChanged(bool isOn) => LogSwitch("settings_music_changed", isOn);

    public static void SettingsSFXChanged(bool isOn) => LogSwitch("settings_sfx_changed", isOn);

    public static void SettingsNotificationsChanged(bool isOn)
    {
        UserProperties.SetNotificationsEnabled(isOn);
        LogSwitch("settings_notifications_changed", isOn);
    }

    public static void SocialAuthenticationChanged(bool isOn) => LogSwitch("social_authentication", isOn);

    public static void SettingsLanguageChanged(string identifier) => LogEvent("settings_language_changed", ("value", identifier.Trim()));

    public static void TavrinLogin(string method, string masterAccountId)
    {
        LogEvent("login", ("method", method));
        LogEvent("login_tavrin", ("method", method), ("master_account_id", masterAccountId));
    }

    /// <param name="action">"local" or "remote": which town the player keeps.</param>
    public static void CloudConflictAction(string action, int level, DateTime saveTime) => LogEvent(
        "cloud_conflict",
        ("cloud_conflict_action", action),
        ("cloud_conflict_level", level),
        ("cloud_conflict_time_stamp", new DateTimeOffset(saveTime).ToString(CultureInfo.InvariantCulture)));

    /// <param name="change">"added", "removed" or "changed".</param>
    /// <param name="group">The number of the test and the letter of the group.</param>
    public static void MABGroupChanged(string change, string group) =>
        LogEvent("mab_group_changed", ("mab_change_type", change), ("mab_group", group));

    /// <param name="action">The player's answer.</param>
    public static void RatingAction(string action) => LogEvent("rating_popup_action", ("rating_action", action));

    public static void NotificationPermissionRequested(bool isAllowed, NotificationPermissionRequestSource source) => LogEvent(
        "notification_permission_request", ("notification_permission_response", isAllowed), ("notification_request_source", source));

    private static void LogSwitch(string name, bool isOn) => LogEvent(name, ("enabled", isOn ? "true" : "false"));
}
