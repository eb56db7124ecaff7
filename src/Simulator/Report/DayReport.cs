using Harborside.Game.World;

namespace Harborside.Simulator;

/// <summary>How a town stands at the end of a day, and what was done in it.</summary>
/// <param name="Day">1 for the first.</param>
/// <param name="Income">The cash that came in that day.</param>
/// <param name="Land">Blocks of land that the player owns.</param>
/// <param name="FreeLand">How much of the first island's dry land has room for buildings, from 0 to 1.</param>
/// <param name="LongestWait">For the building or upgrade that takes longest of those under way.</param>
/// <param name="Islands">Those that the player can go to.</param>
/// <param name="Won">Buildings that were won, and wait to be built.</param>
/// <param name="Quests">How many of the day's own were done.</param>
/// <param name="Actions">Everything that was built, upgraded, bought or reached.</param>
public sealed record DayReport(
    int Day, int Level, long Cash, long Income, long GoldSpent, IslandStats City, int Buildings, int Land, double FreeLand,
    TimeSpan LongestWait, int Islands, int Won, int Quests, IReadOnlyList<Diary.Entry> Actions)
{
    public int News => Actions.Count(action => action.IsNew);

    /// <summary>What is worth telling somebody.</summary>
    public IEnumerable<string> Headlines => Actions.Where(action => action.IsHeadline).Select(action => action.What);

    /// <summary>A player who can do nothing all day will not come back.</summary>
    public bool IsDeadEnd => Actions.Count == 0;
}
