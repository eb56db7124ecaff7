namespace Harborside.Server;

/// <summary>A clock that shows the current time of day, but another date.</summary>
internal sealed class ShiftedTimeProvider(DateOnly today) : TimeProvider
{
    private readonly TimeSpan _ahead = today.ToDateTime(default, DateTimeKind.Utc) - System.GetUtcNow().UtcDateTime.Date;

    public override DateTimeOffset GetUtcNow() => System.GetUtcNow() + _ahead;
}
