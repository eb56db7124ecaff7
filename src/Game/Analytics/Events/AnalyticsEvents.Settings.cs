namespace Harborside.Game.Analytics;

public static partial class AnalyticsEvents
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

    private static void LogSwitch(string name, bool isOn) => LogEvent(name, ("enabled", isOn ? "true" : "false"));
}
