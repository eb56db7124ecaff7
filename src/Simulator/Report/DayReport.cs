using Harborside.Game.World;

namespace Harborside.Simulator;

/// <summary>The state of a town at the end of a day, and what the player did on this day.</summary>
/// <param name="Day">The number of the day, beginning with 1.</param>
/// <param name="Income">The cash that was earned on this day.</param>
/// <param name="Land">The number of expansion blocks that the player owns.</param>
/// <param name="FreeLand">The fraction of the first island's dry land that has room for buildings.</param>
/// <param name="LongestWait">The duration of the longest construction or upgrade in progress.</param>
/// <param name="Islands">The number of islands that the player can visit.</param>
/// <param name="Won">The number of buildings that were won but aren't constructed yet.</param>
/// <param name="Quests">The number of daily quests that were completed.</param>
/// <param name="Actions">Everything that was built, upgraded, bought or reached.</param>
public sealed record DayReport(
    int Day, int Level, long Cash, long Income, long GoldSpent, IslandStats City, int Buildings, int Land, double FreeLand,
    TimeSpan LongestWait, int Islands, int Won, int Quests, IReadOnlyList<ActionLog.Entry> Actions)
{
    public int News => Actions.Count(action => action.IsNew);

    /// <summary>The actions that are worth printing.</summary>
    public IEnumerable<string> Headlines => Actions.Where(action => action.IsHeadline).Select(action => action.What);

    /// <summary>Whether the player could do nothing all day. Such a player won't return.</summary>
    public bool IsDeadEnd => Actions.Count == 0;
}
