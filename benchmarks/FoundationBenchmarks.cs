using System.Diagnostics;
using Harborside.Engine;
using Harborside.Game.Foundation;
using TessLinq;

namespace Harborside.Benchmarks;

internal static class FoundationBenchmarks
{
    private const int Reads = 10_000_000;

    public static double NanosecondsOfUtcNow()
    {
        using var application = new Application();
        var latest = DateTime.MinValue;
        var best = double.MaxValue;
        for (var round = 0; round < 5; round++)
        {
            var start = Stopwatch.GetTimestamp();
            for (var read = 0; read < Reads; read++)
                latest = AntiCheatDateTime.UtcNow;
            best = Math.Min(best, Stopwatch.GetElapsedTime(start).TotalNanoseconds / Reads);
        }
        return latest > DateTime.MinValue ? best : double.NaN;
    }

    public static double BytesOfReadsAndQueries()
    {
        using var application = new Application();
        List<int> list = [.. Enumerable.Range(0, 100)];
        IReadOnlyList<int> readOnly = list.AsReadOnly();
        long allocated = 0;
        for (var round = 0; round < 3; round++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var read = 0; read < 1000; read++)
                Use();
            allocated = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        return allocated;

        void Use()
        {
            _ = AntiCheatDateTime.UtcNow;
            readOnly.First(static number => number == 40);
            readOnly.None(static number => number < 0);
            readOnly.MaxElement(static number => -number);
            readOnly.PickRandom();
            readOnly.PickWeightedRandom(static number => number);
            list.ShuffleNonAlloc().WhereNonAlloc(static number => number >= 0).TakeNonAlloc(100);
        }
    }
}
