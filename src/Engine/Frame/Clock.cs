namespace Harborside.Engine;

/// <summary>The times of the current frame: everybody who asks in one frame gets one answer.</summary>
public sealed class Clock
{
    private readonly ITimeSource _source;
    private readonly TimeSpan _start;
    private TimeSpan _last;

    internal Clock(ITimeSource source)
    {
        _source = source;
        _start = _last = source.Running;
        DeviceUtc = source.UtcNow;
        Uptime = source.Uptime;
    }

    /// <summary>How many frames have begun.</summary>
    public long Frame { get; private set; }

    /// <summary>Real seconds since the application started.</summary>
    public double RealTime { get; private set; }

    /// <summary>Real seconds that the last frame took; after an absence the whole of it.</summary>
    public double RealDelta { get; private set; }

    /// <summary>Seconds of play: real time multiplied by <see cref="Scale"/>.</summary>
    public double Time { get; private set; }

    /// <summary>Seconds of play since the last frame.</summary>
    public float Delta { get; private set; }

    /// <summary>How fast play runs; 0 stands still.</summary>
    public float Scale { get; set; } = 1;

    public DateTime DeviceUtc { get; private set; }

    public TimeSpan Uptime { get; private set; }

    internal void Step()
    {
        var now = _source.Running;
        RealDelta = (now - _last).TotalSeconds;
        _last = now;
        RealTime = (now - _start).TotalSeconds;
        Delta = (float)(RealDelta * Scale);
        Time += RealDelta * Scale;
        DeviceUtc = _source.UtcNow;
        Uptime = _source.Uptime;
        Frame++;
    }
}
