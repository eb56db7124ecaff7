namespace Harborside.Server;

/// <summary>The server's time: now, or the same hour of another day.</summary>
public sealed class ServerClock(DateOnly? today) : TimeProvider
{
    private readonly TimeSpan _ahead = today is { } day
        ? day.ToDateTime(default, DateTimeKind.Utc) - System.GetUtcNow().UtcDateTime.Date
        : TimeSpan.Zero;

    public override DateTimeOffset GetUtcNow() => System.GetUtcNow() + _ahead;
}
