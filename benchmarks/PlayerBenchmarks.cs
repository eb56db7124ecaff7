using System.Diagnostics;
using System.Globalization;

namespace Harborside.Benchmarks;

/// <summary>
/// How much memory the game takes. It plays in a process of its own, in which nothing else was measured before; what it says about
/// where the memory goes stands above the figures.
/// </summary>
public static class PlayerBenchmarks
{
    private static readonly Lazy<IReadOnlyDictionary<string, double>> Figures = new(Play);

    /// <summary>Megabytes that the process holds while the title is shown.</summary>
    public static double HoldAtTitle() => Figures.Value["title"];

    /// <summary>The same after three rounds over all islands and the map.</summary>
    public static double HoldAfterRounds() => Figures.Value["round 3"];

    /// <summary>Megabytes by which the last two rounds added to what the game holds when all garbage is gone.</summary>
    public static double GrowInRounds() => Figures.Value["held after round 3"] - Figures.Value["held after round 1"];

    private static Dictionary<string, double> Play()
    {
        var folder = Directory.CreateTempSubdirectory("harborside-player-").FullName;
        using (var city = FullTown.CreateOnAllIslands(folder))
            city.Save();
        var figures = new Dictionary<string, double>();
        using (var game = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [PlayerSession.Word, folder]) { RedirectStandardOutput = true })!)
        {
            while (game.StandardOutput.ReadLine() is { } line)
            {
                if (!line.StartsWith(PlayerSession.Mark, StringComparison.Ordinal))
                    continue;
                Console.WriteLine(line);
                var parts = line[PlayerSession.Mark.Length..].Split(": ");
                figures[parts[0]] = double.Parse(parts[1].Split(' ')[0], CultureInfo.InvariantCulture);
            }
        }
        Directory.Delete(folder, recursive: true);
        return figures;
    }
}
