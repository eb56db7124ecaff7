using Harborside.Simulator;
using static Harborside.Simulator.HabitReport;

namespace Harborside.Game.Tests.Simulator;

/// <summary>
/// How often players with unusual habits get the regular rewards and events. ./simulate --habit prints more details.
/// </summary>
[TakesLong]
public sealed class HabitTests
{
    [Theory]
    [InlineData("glance", 21)]
    [InlineData("sundays", 49)]
    public void Player_with_rare_or_very_short_sessions_gets_at_least_half_of_the_regular_rewards(string habit, int days)
    {
        var folder = Directory.CreateTempSubdirectory("harborside-test-");
        using (var game = new SimulatedGame(HabitSimulation.Start, folder.FullName, hasServer: true))
        {
            var report = new HabitSimulation(game, Habit.Find(habit)!).Run(days);
            Assert.Equal(report.Days, report.Count(Encounter.FreeChest));
            Assert.All([Encounter.DailyReward, Encounter.Trader], view => Assert.InRange(report.Count(view), report.Days / 2, report.Days));

            // The weekly challenges begin after three days, and pause on Mondays.
            Assert.InRange(report.Count(Encounter.WeeklyChallenges), report.Days - 5, report.Days);

            // How many there are depends on how the town grows.
            Assert.InRange(report.Count(Encounter.Announcement), 2, report.Days);
            Assert.InRange(report.Tutorials.Count, 15, int.MaxValue);
        }
        folder.Delete(recursive: true);
    }
}
