using System.Collections.ObjectModel;
using System.Diagnostics;

namespace Harborside.Engine;

/// <summary>
/// One call into code that isn't the game's own. Times are in seconds since the <see cref="PluginBreadcrumbs"/> were created.
/// </summary>
public sealed class PluginBreadcrumb
{
    private readonly PluginBreadcrumbs _trail;

    internal PluginBreadcrumb(string name, PluginBreadcrumbs trail)
    {
        Name = name;
        _trail = trail;
        StartTimeSinceStartup = trail.Now;
    }

    public string Name { get; }

    public double StartTimeSinceStartup { get; }

    /// <summary>-1 while the call is running, and also if it has failed.</summary>
    public double CompleteTimeSinceStartup { get; private set; } = -1;

    /// <summary>Details of the call; null if there are none.</summary>
    public IReadOnlyDictionary<string, string>? Metadata { get; private set; }

    public void Complete()
    {
        if (CompleteTimeSinceStartup < 0)
            CompleteTimeSinceStartup = _trail.Now;
    }

    // Replaces the dictionary, because a report may be reading the old one on another thread.
    public void AddMetadata(string key, string value) =>
        Metadata = new Dictionary<string, string>(Metadata ?? ReadOnlyDictionary<string, string>.Empty) { [key] = value };
}

/// <summary>The last calls into the system and drivers. If the game hangs, they show what it is waiting for. Thread-safe.</summary>
public sealed class PluginBreadcrumbs
{
    private const int MaxCount = 10;

    private readonly long _start = Stopwatch.GetTimestamp();
    private readonly Queue<PluginBreadcrumb> _trail = [];

    internal double Now => Stopwatch.GetElapsedTime(_start).TotalSeconds;

    /// <summary>The oldest first.</summary>
    public IReadOnlyList<PluginBreadcrumb> GetBreadcrumbs()
    {
        lock (_trail)
            return [.. _trail];
    }

    /// <summary>Adds a call that begins now. Call <see cref="PluginBreadcrumb.Complete"/> when it has ended.</summary>
    public PluginBreadcrumb AddBreadcrumb(string name)
    {
        var breadcrumb = new PluginBreadcrumb(name, this);
        lock (_trail)
        {
            _trail.Enqueue(breadcrumb);
            if (_trail.Count > MaxCount)
                _trail.Dequeue();
        }
        return breadcrumb;
    }

    public void Follow(string name, Action call) => Follow(name, () =>
    {
        call();
        return true;
    });

    public T Follow<T>(string name, Func<T> call)
    {
        var breadcrumb = AddBreadcrumb(name);
        var result = call();
        breadcrumb.Complete();
        return result;
    }
}
