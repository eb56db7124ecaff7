using Harborside.Game.Analytics;
using Harborside.Simulator;

namespace Harborside.Game.Tests.Analytics;

/// <summary>Whoever reads the figures relies on their names: what a day of play reports is written down in PlayedDay.txt.</summary>
public sealed class PlayedDayTests
{
    [Fact]
    public void A_day_of_play_reports_all_that_is_written_down()
    {
        var folder = Directory.CreateTempSubdirectory("harborside-test-");
        var thread = Environment.CurrentManagedThreadId;
        var seen = new SortedSet<string>(StringComparer.Ordinal);
        AnalyticsEvents.EventLogged += Add;
        try
        {
            using var log = new LogCapture();
            using (var game = new SimulatedGame(new DateTime(2026, 1, 5, 8, 0, 0, DateTimeKind.Utc), folder.FullName))
            {
                foreach (var _ in new Simulation(game, (played, log) => new SensiblePlayer(played, log)).Run(2))
                    game.Save();
                foreach (var _ in new EventIslandSimulation(game, [8, 12, 18]).Run())
                    game.Save();

                // When he comes back, it has left.
                game.Quit(TimeSpan.FromDays(2));
            }
            EveryFeaturePlaythrough.Play();
        }
        finally
        {
            AnalyticsEvents.EventLogged -= Add;
            folder.Delete(recursive: true);
        }
        if (Environment.GetEnvironmentVariable("HARBORSIDE_PLAYED_DAY") is { } file)
            File.WriteAllLines(file, seen);
        Assert.Empty(File.ReadAllLines(Path.Combine(AppContext.BaseDirectory, "PlayedDay.txt")).Except(seen));

        void Add(string name, IReadOnlyList<(string Key, object? Value)> parameters)
        {
            if (Environment.CurrentManagedThreadId == thread)
                seen.Add(string.Join(' ', [name, .. parameters.Select(parameter => parameter.Key)]));
        }
    }
}
