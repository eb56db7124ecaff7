using System.Diagnostics;

namespace Harborside.Engine;

/// <summary>
/// One call into code that isn't the game's own. Times are in seconds since the <see cref="PluginBreadcrumbs"/> were created.
/// </summary>
public sealed class PluginBreadcrumb(string name, double startTime)
{
    public string Name => name;

    public double StartTime => startTime;

    /// <summary>-1 while the call is running, and also if it has failed.</summary>
    public double CompleteTime { get; internal set; } = -1;
}

/// <summary>The last calls into the system and drivers. If the game hangs, they show what it is waiting for. Thread-safe.</summary>
public sealed class PluginBreadcrumbs
{
    private const int MaxCount = 10;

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
            if (_trail.Count > MaxCount)
                _trail.Dequeue();
        }
        var result = call();
        breadcrumb.CompleteTime = Now;
        return result;
    }
}
