using Harborside.Simulator;
using static Harborside.Simulator.HabitReport;

namespace Harborside.Game.Tests.Simulator;

/// <summary>
/// Regular rewards and events must not depend on when and how long a player plays. ./simulate --habit prints more details.
/// </summary>
[TakesLong]
public sealed class HabitTests
{
    [Theory]
    [InlineData("glance", 21)]
    [InlineData("sundays", 49)]
    public void Player_with_rare_or_very_short_sessions_misses_no_regular_rewards(string habit, int days)
    {
        var folder = Directory.CreateTempSubdirectory("harborside-test-");
        using (var game = new SimulatedGame(HabitSimulation.Start, folder.FullName, hasServer: true))
        {
            var report = new HabitSimulation(game, Habit.Find(habit)!).Run(days);
            Assert.All([Encounter.PresentOfTheDay, Encounter.Trader, Encounter.FreeChest], view => Assert.Equal(report.Days, report.Count(view)));

            // The weekly challenges begin on the third day.
            Assert.InRange(report.Count(Encounter.Laps), report.Days - 3, report.Days);

            // How many there are depends on how the town grows.
            Assert.InRange(report.Count(Encounter.News), 2, report.Days);
            Assert.InRange(report.Tutorials.Count, 15, int.MaxValue);
        }
        folder.Delete(recursive: true);
    }
}
