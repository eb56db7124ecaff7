using System.Diagnostics;
using Harborside.Game.World;

namespace Harborside.Benchmarks;

/// <summary>How fast the model of a city is, without a window.</summary>
public static class CityBenchmarks
{
    private const int Rounds = 300;

    /// <summary>Milliseconds from the wish for a building to the building, with the search for a place.</summary>
    public static double PlaceBuilding() => PlaceBuildings(Stopwatch.GetTimestamp) / (double)Stopwatch.Frequency * 1000;

    /// <summary>Kilobytes allocated by the same.</summary>
    public static double AllocateForBuilding() => PlaceBuildings(GC.GetAllocatedBytesForCurrentThread) / 1024.0;

    /// <summary>Milliseconds for a frame in which the player does nothing.</summary>
    public static double PlayFrame()
    {
        using var city = new GrownCity();
        return Median(Stopwatch.GetTimestamp, () => city.Pass(TimeSpan.FromSeconds(1 / 60.0))) / (double)Stopwatch.Frequency * 1000;
    }

    /// <summary>Seconds for a month of a player who collects six times a day.</summary>
    public static double PlayMonth()
    {
        using var city = new GrownCity();
        var start = Stopwatch.GetTimestamp();
        for (var minute = 0; minute < 30 * 24 * 60; minute++)
        {
            city.Pass(TimeSpan.FromMinutes(1));
            if (minute % 240 == 0)
                city.Collect();
        }
        return Stopwatch.GetElapsedTime(start).TotalSeconds;
    }

    private static long PlaceBuildings(Func<long> read)
    {
        using var city = new GrownCity();
        var middle = new GridIndex(20, 24);
        return Median(read, () => city.Build(city.Island, "sistersHouse", middle), building => building.StartDemolishing(instant: true));
    }

    private static long Median(Func<long> read, Action action) => Median(
        read,
        () =>
        {
            action();
            return true;
        },
        static _ => { });

    private static long Median<T>(Func<long> read, Func<T> action, Action<T> afterwards)
    {
        var figures = new List<long>();
        for (var round = 0; round < Rounds; round++)
        {
            var before = read();
            var result = action();
            figures.Add(read() - before);
            afterwards(result);
        }
        figures.Sort();
        return figures[figures.Count / 2];
    }
}
