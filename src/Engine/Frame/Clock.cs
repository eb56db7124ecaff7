namespace Harborside.Engine;

/// <summary>The times of the current frame, which don't change while it runs.</summary>
public sealed class Clock
{
    private readonly ITimeSource _source;
    private readonly TimeSpan _start;
    private TimeSpan _now;
    private TimeSpan _lastFrame;
    private TimeSpan _playedUntil;

    internal Clock(ITimeSource source)
    {
        _source = source;
        _start = _lastFrame = _playedUntil = source.Running;
        Refresh();
    }

    /// <summary>The number of frames that have begun.</summary>
    public long Frame { get; private set; }

    /// <summary>Real seconds since the application started.</summary>
    public double RealTime { get; private set; }

    /// <summary>Real seconds since the last frame, including a pause.</summary>
    public double RealDelta { get; private set; }

    /// <summary>Seconds of play: real time without the pauses.</summary>
    public double Time { get; private set; }

    /// <summary>Seconds of play since the last frame.</summary>
    public float Delta { get; private set; }

    public DateTime DeviceUtc { get; private set; }

    public TimeSpan Uptime { get; private set; }

    public string? BootId => _source.BootId;

    /// <summary>The present time, which goes on during a frame. For work that may only take a part of a frame.</summary>
    internal TimeSpan Running => _source.Running;

    /// <inheritdoc cref="ITimeSource.Wait"/>
    internal bool Wait(Task work, TimeSpan longest) => _source.Wait(work, longest);

    /// <summary>
    /// Updates the real times between two frames, so that code that handles the player's return knows how long they were away.
    /// </summary>
    internal void Refresh()
    {
        _now = _source.Running;
        RealTime = (_now - _start).TotalSeconds;
        DeviceUtc = _source.UtcNow;
        Uptime = _source.Uptime;
    }

    /// <summary>Continues play after a pause, which doesn't count as play.</summary>
    internal void ResumePlay()
    {
        Refresh();
        _playedUntil = _now;
    }

    internal void Step()
    {
        Refresh();
        RealDelta = (_now - _lastFrame).TotalSeconds;
        var played = (_now - _playedUntil).TotalSeconds;
        _lastFrame = _playedUntil = _now;
        Delta = (float)played;
        Time += played;
        Frame++;
    }
}
