using Harborside.Game.Economy;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.LiveOps;

/// <summary>What each analytics event says about the timed event that it belongs to.</summary>
/// <param name="TimeRemainingSeconds">Negative after the end.</param>
public sealed record LiveOpsAnalyticsData(
    long Id, LiveOpsEventType LiveOpsEventType, double TimeRemainingSeconds, IReadOnlyDictionary<string, object?> ExtraParameters);

/// <summary>Reports to analytics what the player does in timed events.</summary>
public static class LiveOpsAnalyticsEvents
{
    public static void LiveOpsEventParticipated(LiveOpsAnalyticsData data) => Log("liveops_event_participated", data);

    public static void GameplayEventStarted(LiveOpsAnalyticsData data) => Log("gameplay_event_started", data);

    public static void GameplayEventExpired(LiveOpsAnalyticsData data) => Log("gameplay_event_expired", data);

    public static void GameplayEventEnded(LiveOpsAnalyticsData data) => Log("gameplay_event_ended", data);

    public static void MilestoneAchieved(LiveOpsAnalyticsData data, long milestoneId) =>
        Log("event_milestone_achieved", data, ("milestone_id", milestoneId));

    /// <param name="reward">Currencies, a <see cref="Reward"/> or a text.</param>
    public static void MilestoneCollected(LiveOpsAnalyticsData data, long milestoneId, object reward)
    {
        Log("event_milestone_collected", data, ("milestone_id", milestoneId), ("reward", $"{reward}"));
        RewardCollected(data, reward);
    }

    /// <summary>Reports that the player has bought the store product of a milestone.</summary>
    public static void MilestoneIAPBought(LiveOpsAnalyticsData data, long milestoneId, string iapName, Currency reward) =>
        Log("event_milestone_iap_bought", data, ("milestone_id", milestoneId), ("reward", $"{reward}"), ("iap_name", iapName));

    public static void ChallengeAchieved(LiveOpsAnalyticsData data, string challengeId) =>
        Log("event_challenge_achieved", data, ("challenge_id", challengeId));

    /// <inheritdoc cref="MilestoneCollected"/>
    public static void ChallengeCollected(LiveOpsAnalyticsData data, string challengeId, object reward)
    {
        Log("event_challenge_collected", data, ("challenge_id", challengeId), ("reward", $"{reward}"));
        RewardCollected(data, reward);
    }

    public static void ChallengeDiscarded(LiveOpsAnalyticsData data, string challengeId) =>
        Log("event_challenge_discarded", data, ("challenge_id", challengeId));

    public static void ChallengeSkipped(LiveOpsAnalyticsData data, string challengeId, Currency price) =>
        Log("event_challenge_skipped", data, ("challenge_id", challengeId), ("price", price.ToString()));

    public static void OrderCollected(LiveOpsAnalyticsData data, Currencies price, Currencies reward)
    {
        Log("event_order_collected", data, ("price", $"{price}"), ("reward", $"{reward}"));
        RewardCollected(data, reward);
    }

    public static void OrderDiscarded(LiveOpsAnalyticsData data, Currencies price, Currencies reward, bool couldAfford) =>
        Log("event_order_discarded", data, ("price", $"{price}"), ("reward", $"{reward}"), ("can_afford", couldAfford));

    /// <inheritdoc cref="MilestoneCollected"/>
    public static void RewardCollected(LiveOpsAnalyticsData data, object reward) =>
        Log("event_reward_collected", data, ("reward", $"{reward}"));

    private static void Log(string name, LiveOpsAnalyticsData data, params ReadOnlySpan<(string, object?)> parameters) => Analytics.LogEvent(
        name,
        [
            ("event_id", data.Id),
            ("event_type", data.LiveOpsEventType.ToString()),
            ("time_remaining_seconds", data.TimeRemainingSeconds),
            .. data.ExtraParameters.Select(parameter => (parameter.Key, parameter.Value)),
            .. parameters,
        ]);
}
