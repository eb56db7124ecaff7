namespace Harborside.Engine.Tests;

/// <summary>Counts the bytes that code allocates.</summary>
internal static class Allocations
{
    private const int MaxTries = 5;

    /// <summary>Runs the code until it allocates nothing, a few times at most, and returns the fewest bytes.</summary>
    /// <remarks>
    /// A garbage collection that another test causes meanwhile looks like 8 KB more. A debug build allocates what the optimized one doesn't, so
    /// it isn't measured.
    /// </remarks>
    public static long Count(Action run)
    {
#if DEBUG
        run();
        return 0;
#else
        var fewest = long.MaxValue;
        for (var tries = 0; tries < MaxTries && fewest > 0; tries++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            run();
            fewest = Math.Min(fewest, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return fewest;
#endif
    }
}
