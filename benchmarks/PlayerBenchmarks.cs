using System.Diagnostics;
using System.Globalization;

namespace Harborside.Benchmarks;

/// <summary>
/// Measures how much memory the game takes. It runs in a process of its own, in which nothing else was measured before. What the memory is
/// used for is printed as well.
/// </summary>
public static class PlayerBenchmarks
{
    private static readonly Lazy<IReadOnlyDictionary<string, double>> Figures = new(Play);

    /// <summary>Megabytes that the process takes while the title screen is shown.</summary>
    public static double HoldAtTitle() => Figures.Value["title"];

    /// <summary>Megabytes that the process takes after three rounds over all islands and the map.</summary>
    public static double HoldAfterRounds() => Figures.Value["round 3"];

    /// <summary>Megabytes by which the last two rounds increase the memory that stays in use after garbage collection.</summary>
    public static double GrowInRounds() => Figures.Value["held after round 3"] - Figures.Value["held after round 1"];

    private static Dictionary<string, double> Play()
    {
        var folder = Directory.CreateTempSubdirectory("harborside-player-").FullName;
        using (var city = FullTown.CreateOnAllIslands(folder))
            city.Save();
        var values = new Dictionary<string, double>();
        using (var game = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [PlayerSession.Argument, folder]) { RedirectStandardOutput = true })!)
        {
            while (game.StandardOutput.ReadLine() is { } line)
            {
                if (!line.StartsWith(PlayerSession.LinePrefix, StringComparison.Ordinal))
                    continue;
                Console.WriteLine(line);
                var parts = line[PlayerSession.LinePrefix.Length..].Split(": ");
                values[parts[0]] = double.Parse(parts[1].Split(' ')[0], CultureInfo.InvariantCulture);
            }
        }
        Directory.Delete(folder, recursive: true);
        return values;
    }
}
