using System.Diagnostics;

namespace Harborside.Engine;

/// <summary>One call into code that isn't the game's. Times are in seconds since the first one was expected.</summary>
public sealed class PluginBreadcrumb(string name, double startTime)
{
    public string Name => name;

    public double StartTime => startTime;

    /// <summary>-1 while it is under way, and for good when it failed.</summary>
    public double CompleteTime { get; internal set; } = -1;
}

/// <summary>
/// The last calls into system and drivers: when the game stands still, they tell what it waits for. May be used from any thread.
/// </summary>
public sealed class PluginBreadcrumbs
{
    private const int Most = 10;

    private readonly long _start = Stopwatch.GetTimestamp();
    private readonly Queue<PluginBreadcrumb> _trail = [];

    private double Now => Stopwatch.GetElapsedTime(_start).TotalSeconds;

    /// <summary>The oldest first.</summary>
    public IReadOnlyList<PluginBreadcrumb> GetBreadcrumbs()
    {
        lock (_trail)
            return [.. _trail];
    }

    public void Follow(string name, Action call) => Follow(name, () =>
    {
        call();
        return true;
    });

    public T Follow<T>(string name, Func<T> call)
    {
        var breadcrumb = new PluginBreadcrumb(name, Now);
        lock (_trail)
        {
            _trail.Enqueue(breadcrumb);
            if (_trail.Count > Most)
                _trail.Dequeue();
        }
        var result = call();
        breadcrumb.CompleteTime = Now;
        return result;
    }
}
