using Harborside.Game.UsageAnalytics;
using Harborside.Simulator;

namespace Harborside.Game.Tests.UsageAnalytics;

/// <summary>
/// Evaluations of the analytics rely on the names of events and parameters. PlayedDay.txt lists those that have to be reported.
/// </summary>
public sealed class PlayedDayTests
{
    [Fact]
    public void All_listed_events_are_reported_with_their_parameters()
    {
        var folder = Directory.CreateTempSubdirectory("harborside-test-");
        var reported = new SortedSet<string>(StringComparer.Ordinal);
        Analytics.EventLogged += Add;
        try
        {
            using var log = new LogCapture();
            using (var game = new SimulatedGame(new DateTime(2026, 1, 5, 8, 0, 0, DateTimeKind.Utc), folder.FullName))
            {
                foreach (var _ in new Simulation(game, (played, log) => new SensiblePlayer(played, log)).Run(2))
                    game.Save();
                foreach (var _ in new EventIslandSimulation(game, [8, 12, 18]).Run())
                    game.Save();

                // When the player returns, the event island is gone.
                game.Quit(TimeSpan.FromDays(2));
            }
            EveryFeaturePlaythrough.Play();
        }
        finally
        {
            Analytics.EventLogged -= Add;
            folder.Delete(recursive: true);
        }
        if (Environment.GetEnvironmentVariable("HARBORSIDE_PLAYED_DAY") is { } file)
            File.WriteAllLines(file, reported);
        Assert.Empty(File.ReadAllLines(Path.Combine(AppContext.BaseDirectory, "PlayedDay.txt")).Except(reported));

        void Add(string name, IReadOnlyList<(string Key, object? Value)> parameters) =>
            reported.Add(string.Join(' ', [name, .. parameters.Select(parameter => parameter.Key)]));
    }
}
