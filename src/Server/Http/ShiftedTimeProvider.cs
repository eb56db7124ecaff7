namespace Harborside.Server;

/// <summary>The same hour of another day.</summary>
internal sealed class ShiftedTimeProvider(DateOnly today) : TimeProvider
{
    private readonly TimeSpan _ahead = today.ToDateTime(default, DateTimeKind.Utc) - System.GetUtcNow().UtcDateTime.Date;

    public override DateTimeOffset GetUtcNow() => System.GetUtcNow() + _ahead;
}
