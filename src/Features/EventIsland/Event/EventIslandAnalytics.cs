using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.EventIsland;

/// <summary>Reports to analytics what the player does on an event island.</summary>
internal sealed class EventIslandAnalytics(EventIslandEvent islandEvent)
{
    private static readonly string[] Milestones =
        ["event_island_reached_milestone1", "event_island_reached_milestone2", "event_island_reached_milestone3"];

    public void Joined() => Analytics.LogEvent("event_island_joined", EventId);

    public void BuildingBuilt(string baseKey) => Log("event_island_building_built", ("event_island_building_basekey", baseKey));

    public void BuildingUpgraded(string baseKey) => Log("event_island_building_upgraded", ("event_island_building_basekey", baseKey));

    public void ExpansionUnlocked(int unlockedCount, int totalCount) => Log(
        "event_island_expansion_unlocked", ("event_island_unlocked_expansions_count", unlockedCount),
        ("event_island_total_expansions_count", totalCount));

    /// <param name="index">Index from 0. Only the first three milestones are reported.</param>
    public void MilestoneReached(int index)
    {
        if (index < Milestones.Length)
            Log(Milestones[index], MinutesPlayed);
    }

    /// <param name="cash">The event cash that was left at the end.</param>
    public void Ended(long cash) => Analytics.LogEvent("event_island_ended", EventId, ("event_cash_left", cash), MinutesPlayed);

    private (string, object?) EventId => ("event_id", islandEvent.LiveOpsEvent.Id);

    private (string, object?) MinutesPlayed => ("minutes_played", islandEvent.MinutesPlayedRounded);

    private void Log(string name, params (string, object?)[] parameters) =>
        Analytics.LogEvent(name, [EventId, ("event_cash_left", islandEvent.EventCash), .. parameters]);
}
