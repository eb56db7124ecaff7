namespace Harborside.Engine;

/// <summary>A time that stands still until it is moved by hand.</summary>
public sealed class ManualTime(DateTime start) : ITimeSource
{
    public ManualTime()
        : this(new DateTime(2026, 1, 5, 8, 0, 0, DateTimeKind.Utc))
    {
    }

    public TimeSpan Running { get; set; }

    public DateTime UtcNow { get; set; } = start;

    public TimeSpan Uptime { get; set; } = TimeSpan.FromHours(1);

    public string? BootId { get; set; } = "first";

    /// <summary>Waits for as long as necessary: no time passes meanwhile, however busy the machine is.</summary>
    public bool Wait(Task work, TimeSpan longest)
    {
        work.Wait();
        return true;
    }

    public void Advance(TimeSpan time)
    {
        Running += time;
        UtcNow += time;
        Uptime += time;
    }
}
