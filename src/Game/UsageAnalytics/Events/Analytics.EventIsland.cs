namespace Harborside.Game.UsageAnalytics;

/// <content>What the player does on an event island. <c>cashLeft</c> is always the event cash.</content>
public static partial class Analytics
{
    public static void EventIslandJoined(long eventId) => LogEvent("event_island_joined", ("event_id", eventId));

    public static void EventIslandMilestone1(long eventId, long cashLeft, double minutesPlayed) =>
        LogEventIslandTime("event_island_reached_milestone1", eventId, cashLeft, minutesPlayed);

    public static void EventIslandMilestone2(long eventId, long cashLeft, double minutesPlayed) =>
        LogEventIslandTime("event_island_reached_milestone2", eventId, cashLeft, minutesPlayed);

    public static void EventIslandMilestone3(long eventId, long cashLeft, double minutesPlayed) =>
        LogEventIslandTime("event_island_reached_milestone3", eventId, cashLeft, minutesPlayed);

    public static void EventIslandEnded(long eventId, long cashLeft, double minutesPlayed) =>
        LogEventIslandTime("event_island_ended", eventId, cashLeft, minutesPlayed);

    public static void EventIslandExpansionUnlocked(long eventId, long cashLeft, int unlocked, int total) => LogEvent(
        "event_island_expansion_unlocked", ("event_id", eventId), ("event_cash_left", cashLeft),
        ("event_island_unlocked_expansions_count", unlocked), ("event_island_total_expansions_count", total));

    public static void EventIslandBuildingBuilt(long eventId, long cashLeft, string baseKey) => LogEvent(
        "event_island_building_built", ("event_id", eventId), ("event_cash_left", cashLeft), ("event_island_building_basekey", baseKey));

    public static void EventIslandBuildingUpgraded(long eventId, long cashLeft, string baseKey) => LogEvent(
        "event_island_building_upgraded", ("event_id", eventId), ("event_cash_left", cashLeft), ("event_island_building_basekey", baseKey));

    private static void LogEventIslandTime(string name, long eventId, long cashLeft, double minutesPlayed) =>
        LogEvent(name, ("event_id", eventId), ("event_cash_left", cashLeft), ("minutes_played", minutesPlayed));
}
