using Harborside.Game.Analytics;
using Harborside.Game.Economy;

namespace Harborside.Game.LiveOps;

/// <summary>Reports to analytics what the player does in timed events.</summary>
public static class LiveOpsAnalyticsEvents
{
    public static void LiveOpsEventParticipated(LiveOpsEvent liveOpsEvent) => Log("liveops_event_participated", liveOpsEvent);

    public static void GameplayEventStarted(LiveOpsEvent liveOpsEvent) => Log("gameplay_event_started", liveOpsEvent);

    public static void GameplayEventExpired(LiveOpsEvent liveOpsEvent) => Log("gameplay_event_expired", liveOpsEvent);

    public static void GameplayEventEnded(LiveOpsEvent liveOpsEvent) => Log("gameplay_event_ended", liveOpsEvent);

    public static void MilestoneAchieved(LiveOpsEvent liveOpsEvent, long milestoneId) =>
        Log("event_milestone_achieved", liveOpsEvent, ("milestone_id", milestoneId));

    /// <param name="reward">Text form of the reward.</param>
    public static void MilestoneCollected(LiveOpsEvent liveOpsEvent, long milestoneId, string reward)
    {
        Log("event_milestone_collected", liveOpsEvent, ("milestone_id", milestoneId), ("reward", reward));
        RewardCollected(liveOpsEvent, reward);
    }

    public static void ChallengeAchieved(LiveOpsEvent liveOpsEvent, string challengeId) =>
        Log("event_challenge_achieved", liveOpsEvent, ("challenge_id", challengeId));

    /// <inheritdoc cref="MilestoneCollected"/>
    public static void ChallengeCollected(LiveOpsEvent liveOpsEvent, string challengeId, string reward)
    {
        Log("event_challenge_collected", liveOpsEvent, ("challenge_id", challengeId), ("reward", reward));
        RewardCollected(liveOpsEvent, reward);
    }

    public static void ChallengeDiscarded(LiveOpsEvent liveOpsEvent, string challengeId) =>
        Log("event_challenge_discarded", liveOpsEvent, ("challenge_id", challengeId));

    public static void ChallengeSkipped(LiveOpsEvent liveOpsEvent, string challengeId, Currency price) =>
        Log("event_challenge_skipped", liveOpsEvent, ("challenge_id", challengeId), ("price", price.ToString()));

    /// <inheritdoc cref="MilestoneCollected"/>
    public static void RewardCollected(LiveOpsEvent liveOpsEvent, string reward) =>
        Log("event_reward_collected", liveOpsEvent, ("reward", reward));

    /// <summary>Reports that the popup of an event was opened. Called at most once a day for each event.</summary>
    public static void PopupShown(LiveOpsEvent liveOpsEvent) => AnalyticsEvents.LogEvent(
        "live_ops_event_popup_shown", ("live_ops_event_type", $"{liveOpsEvent.LiveOpsEventType}"), ("presents_event_id", $"{liveOpsEvent.Id}"));

    private static void Log(string name, LiveOpsEvent liveOpsEvent, params ReadOnlySpan<(string, object?)> parameters) => AnalyticsEvents.LogEvent(
        name,
        [
            ("event_id", liveOpsEvent.Id),
            ("event_type", liveOpsEvent.LiveOpsEventType.ToString()),
            ("time_remaining_seconds", liveOpsEvent.TimeRemainingSeconds),
            .. parameters,
        ]);
}
