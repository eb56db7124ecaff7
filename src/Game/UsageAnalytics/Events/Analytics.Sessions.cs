using Harborside.Game.Device;

namespace Harborside.Game.UsageAnalytics;

public static partial class Analytics
{
    private static readonly int[] ReportedSessions = [2, 3, 4, 5, 6, 10, 15, 25];

    private static readonly int[] ReportedMinutes = [5, 10, 20, 25, 30];

    private static readonly (long Threshold, string Name)[] MinutesInSession1 =
        [(10, "session_1_session_length_10"), (25, "session_1_session_length_25"), (40, "session_1_session_length_40")];

    private static readonly (long Threshold, string Name)[] MinutesInSession2 =
        [(10, "session_2_session_length_10"), (25, "session_2_session_length_25"), (40, "session_2_session_length_40")];

    public static void Session(int sessionCount) => LogCount("session", sessionCount);

    public static void SessionStats(int sessionCount, int level, long gold, int buildings, int expansionsBought)
    {
        if (ReportedSessions.Contains(sessionCount))
        {
            LogEvent(
                "session_stats", ("session_count", (long)sessionCount), ("level", (long)level), ("gold_balance", gold),
                ("building_count", (long)buildings), ("expansions_bought", (long)expansionsBought));
        }
    }

    /// <summary>Reports whether the servers could be reached before the first session.</summary>
    public static void LogFirstSessionDataSync(bool didRemoteConfig, bool didWebService) => LogEvent(
        "session_1_server_sync", ("did_firebase_sync", didRemoteConfig ? "true" : "false"), ("did_statserver_sync", didWebService ? "true" : "false"));

    public static void DailyBonusStreakCompleted(int newCount)
    {
        LogCount("daily_bonus_streak_completed", newCount);
        LogEventsWhenPassingThreshold([(1, "daily_bonus_streak_completed_1")], newCount - 1, newCount);
    }

    /// <summary>Reports how long the player has been playing since the last report.</summary>
    public static void Engagement(long milliseconds) => LogEvent("tx_engagement", ("value", milliseconds));

    public static void DeviceInfo(DeviceInfo info) => LogEvent(
        "device_info",
        ("device_model", info.DeviceModel),
        ("device_type", info.DeviceType),
        ("graphics_device_id", info.GraphicsDeviceID),
        ("graphics_device_name", info.GraphicsDeviceName),
        ("graphics_memory_size", info.GraphicsMemorySize),
        ("processor_type", info.ProcessorType),
        ("system_memory_size", info.SystemMemorySize),
        ("resolution", $"{info.ScreenWidth}x{info.ScreenHeight}"));

    /// <param name="id">The ID of this installation.</param>
    public static void UUID(string id) => LogEvent("uuid", ("id", id));

    /// <summary>Reports that an error report about an exception was sent.</summary>
    public static void Crashed() => LogEvent("exceptionreport");

    public static void DayPlayed() => LogEvent("day_played");

    public static void DaysPlayedStreak(int streak) => LogEvent("days_played_streak", ("value", (long)streak));

    public static void MinutePlayed(int oldMinutes, int newMinutes, int hoursSinceCleanGame, int sessionCount)
    {
        var step = Array.Find(ReportedMinutes, minutes => minutes > oldMinutes && minutes <= newMinutes);
        if (step > 0)
        {
            LogEvent("session_length", ("minutes_played", (long)step));
            foreach (var hours in new[] { 24, 48, 72 })
            {
                if (hoursSinceCleanGame <= hours)
                    LogEvent($"session_length_first{hours}h", ("minutes_played", (long)step));
            }
        }
        if (sessionCount == 1)
            LogEventsWhenPassingThreshold(MinutesInSession1, oldMinutes, newMinutes);
        else if (sessionCount == 2)
            LogEventsWhenPassingThreshold(MinutesInSession2, oldMinutes, newMinutes);
    }
}
