using Harborside.Game.Economy;

namespace Harborside.Game.UsageAnalytics;

public static partial class Analytics
{
    public static void AdventCalendarEventRewardClaimed(Reward reward) =>
        LogEvent("advent_calendar_reward_claimed", ("claimed_reward", $"{reward}"));

    /// <summary>Reports that the player has bought the next reward at the end of the event.</summary>
    public static void PresentsEventLastChanceCollected(long milestone, long goldPrice, string eventId) => LogEvent(
        "presents_event_last_change_collected", ("presents_event_milestone", milestone), ("presents_event_gold_price", goldPrice),
        ("presents_event_id", eventId));

    /// <summary>Reports that the popup of an event was opened. Called at most once a day for each event.</summary>
    public static void LiveOpsEventPopupShown(object eventType, long eventId) =>
        LogEvent("live_ops_event_popup_shown", ("live_ops_event_type", $"{eventType}"), ("presents_event_id", $"{eventId}"));

    /// <param name="timePlayed">In seconds.</param>
    public static void PresentsEventCompleted(float timePlayed, string eventId) =>
        LogEvent("presents_event_completed", ("presents_event_time_played_seconds", timePlayed), ("presents_event_id", eventId));
}
