using System.Diagnostics;
using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Benchmarks;

/// <summary>Measures the model of a city, without a window.</summary>
public static class CityBenchmarks
{
    private const int Rounds = 300;

    /// <summary>Milliseconds to find a place for a building and to construct it.</summary>
    public static double PlaceBuilding() => PlaceBuildings(Stopwatch.GetTimestamp) / (double)Stopwatch.Frequency * 1000;

    /// <summary>Kilobytes allocated to find a place for a building and to construct it.</summary>
    public static double AllocateForBuilding() => PlaceBuildings(GC.GetAllocatedBytesForCurrentThread) / 1024.0;

    /// <summary>Milliseconds to start drawing roads on an island.</summary>
    public static double StartDrawing()
    {
        using var city = new GrownCity();
        var ticks = Median(Stopwatch.GetTimestamp, () => StartDrawing(city), process => Cancel(city, process));
        return ticks / (double)Stopwatch.Frequency * 1000;
    }

    /// <summary>Milliseconds from a click on a tile until there is traffic on its new road.</summary>
    public static double DrawRoad() => DrawRoads(Stopwatch.GetTimestamp) / (double)Stopwatch.Frequency * 1000;

    /// <summary>Kilobytes allocated from a click on a tile until there is traffic on its new road.</summary>
    public static double AllocateForRoad() => DrawRoads(GC.GetAllocatedBytesForCurrentThread) / 1024.0;

    /// <summary>Milliseconds to move 300 walkers in a frame.</summary>
    public static double MoveWalkers() => MoveWalkers(Stopwatch.GetTimestamp) / (double)Stopwatch.Frequency * 1000;

    /// <summary>Bytes allocated to move 300 walkers in a frame.</summary>
    public static double AllocateInWalkers() => MoveWalkers(GC.GetAllocatedBytesForCurrentThread);

    /// <summary>Milliseconds of a frame in which the player does nothing.</summary>
    public static double PlayFrame()
    {
        using var city = new GrownCity();
        return Median(Stopwatch.GetTimestamp, () => city.Advance(TimeSpan.FromSeconds(1 / 60.0))) / (double)Stopwatch.Frequency * 1000;
    }

    /// <summary>Seconds to simulate a month of a player who collects six times a day.</summary>
    public static double PlayMonth()
    {
        using var city = new GrownCity();
        var start = Stopwatch.GetTimestamp();
        for (var minute = 0; minute < 30 * 24 * 60; minute++)
        {
            city.Advance(TimeSpan.FromMinutes(1));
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

    private static long DrawRoads(Func<long> read)
    {
        using var city = new GrownCity();
        var index = new GridIndex(20, 47);
        var process = StartDrawing(city);
        return Median(
            read,
            () =>
            {
                process.PlaceRoad(index, canRotate: true, canRemove: true);
                process.ApplyRoads();
                return process;
            },
            _ =>
            {
                city.Island.RoadsGrid.GetRoad(index)!.Destroy();
                Cancel(city, process);
                process = StartDrawing(city);
            });
    }

    private static RoadBuilderProcess StartDrawing(GrownCity city)
    {
        city.Island.RoadBuilder.StartProcess(RoadType.Road);
        return city.Island.RoadBuilder.CurrentProcess!;
    }

    private static void Cancel(GrownCity city, RoadBuilderProcess process)
    {
        process.Cancel();
        city.Game.PopupManager.CloseAllPopups();
    }

    private static long MoveWalkers(Func<long> read)
    {
        using var city = new GrownCity();
        var walkers = city.Island.RoadAgentManager.RoadAgents.Take(300).ToList();
        return Median(read, Move, _ => city.Advance(TimeSpan.FromSeconds(1 / 60.0)));

        int Move()
        {
            foreach (var walker in walkers)
                walker.Update();
            return walkers.Count;
        }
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
        var values = new List<long>();
        for (var round = 0; round < Rounds; round++)
        {
            var before = read();
            var result = action();
            values.Add(read() - before);
            afterwards(result);
        }
        values.Sort();
        return values[values.Count / 2];
    }
}
