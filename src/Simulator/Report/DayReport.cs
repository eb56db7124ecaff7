using Harborside.Game.World;

namespace Harborside.Simulator;

/// <summary>How a town stands at the end of a day.</summary>
/// <param name="Land">Blocks of land that the player owns.</param>
/// <param name="FreeLand">How much of the first island's land is still free, from 0 to 1.</param>
/// <param name="LongestWait">For the building or upgrade that takes longest of those that are under way.</param>
/// <param name="Actions">Everything that was built, upgraded, bought or reached that day.</param>
public sealed record DayReport(
    int Day, int Level, long Cash, long Income, IslandStats City, int Buildings, int Land, double FreeLand, TimeSpan LongestWait,
    IReadOnlyList<Diary.Entry> Actions)
{
    public IEnumerable<string> News => Actions.Where(action => action.IsNew).Select(action => action.What);
}
