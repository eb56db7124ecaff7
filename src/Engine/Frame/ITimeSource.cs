using System.Diagnostics;

namespace Harborside.Engine;

/// <summary>Where the <see cref="Clock"/> reads its times. Tests hand in a <see cref="ManualTime"/> that moves them all together.</summary>
public interface ITimeSource
{
    /// <summary>Time that only ever grows, from any start; suspension of the machine included where the system offers it.</summary>
    TimeSpan Running { get; }

    /// <summary>The device clock, which the player can set.</summary>
    DateTime UtcNow { get; }

    /// <summary>Time since the machine was started.</summary>
    TimeSpan Uptime { get; }
}

public sealed class SystemTime : ITimeSource
{
    public TimeSpan Running => Stopwatch.GetElapsedTime(0);

    public DateTime UtcNow => DateTime.UtcNow;

    public TimeSpan Uptime => TimeSpan.FromMilliseconds(Environment.TickCount64);
}

/// <summary>A time that stands still until it is told to move.</summary>
public sealed class ManualTime(DateTime start) : ITimeSource
{
    public ManualTime()
        : this(new DateTime(2026, 1, 5, 8, 0, 0, DateTimeKind.Utc))
    {
    }

    public TimeSpan Running { get; set; }

    public DateTime UtcNow { get; set; } = start;

    public TimeSpan Uptime { get; set; } = TimeSpan.FromHours(1);

    public void Advance(TimeSpan time)
    {
        Running += time;
        UtcNow += time;
        Uptime += time;
    }
}
