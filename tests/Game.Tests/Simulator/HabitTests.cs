using Harborside.Simulator;
using static Harborside.Simulator.HabitReport;

namespace Harborside.Game.Tests.Simulator;

/// <summary>What every honest player gets doesn't depend on when and how long he plays. ./simulate --habit shows more of it.</summary>
[TakesLong]
public sealed class HabitTests
{
    [Theory]
    [InlineData("glance", 21)]
    [InlineData("sundays", 49)]
    public void Whoever_comes_seldom_or_for_minutes_misses_nothing(string habit, int days)
    {
        var folder = Directory.CreateTempSubdirectory("harborside-test-");
        using (var game = new SimulatedGame(HabitSimulation.Start, folder.FullName, hasServer: true))
        {
            var report = new HabitSimulation(game, Habit.Find(habit)!).Run(days);
            Assert.All([Encounter.PresentOfTheDay, Encounter.Trader, Encounter.FreeChest], view => Assert.Equal(report.Days, report.Count(view)));

            // They begin with his third day.
            Assert.InRange(report.Count(Encounter.Laps), report.Days - 3, report.Days);
            Assert.InRange(report.Count(Encounter.News), 4, report.Days);
            Assert.InRange(report.Tutorials.Count, 15, int.MaxValue);
        }
        folder.Delete(recursive: true);
    }
}
