namespace Harborside.Server;

/// <summary>
/// Deletes what is due. Clocks can be wrong, and what is deleted is gone: so it happens only when the clock has said nothing else while the server
/// ran for another day.
/// </summary>
internal sealed class Expiry(Database database, TimeProvider clock)
{
    private const int AtOnce = 5000;

    private static readonly TimeSpan Day = TimeSpan.FromDays(1), Pause = TimeSpan.FromMinutes(5);

    private long _last = clock.GetTimestamp();

    /// <summary>To be called now and then, with the time of the requests.</summary>
    public void Pass(DateTimeOffset now)
    {
        var last = Interlocked.Read(ref _last);
        var ran = clock.GetElapsedTime(last);
        if (ran >= Pause && Interlocked.CompareExchange(ref _last, clock.GetTimestamp(), last) == last)
            Pass(now.ToUnixTimeSeconds(), ran);
    }

    private void Pass(long now, TimeSpan ran)
    {
        var before = database.Change(() =>
        {
            // What the clock said before the first look isn't known.
            var (earliest, seconds) = database.Read(
                "SELECT min(earliest, $1), ran + $2 FROM expiry", row => (row.GetInt64(0), row.GetInt64(1)), now, (long)ran.TotalSeconds)
                .DefaultIfEmpty((now, 0)).Single();
            var isOver = seconds >= Day.TotalSeconds;
            database.Write("DELETE FROM expiry");
            database.Write("INSERT INTO expiry VALUES ($1, $2)", isOver ? now : earliest, isOver ? 0 : seconds);
            return isOver ? earliest : (long?)null;
        });
        if (before is { } time)
        {
            foreach (var limit in database.Limits.Where(limit => limit.Due != null))
                Delete(limit, time - (long)limit.Lifetime.TotalSeconds);
        }
    }

    // Some at a time, so that nobody waits for all of them.
    private void Delete(Limit limit, long before)
    {
        var (table, due) = (limit.Table, limit.Due);
        while (database.Write(
            $"DELETE FROM {table} WHERE {due} < $1 AND {due} <= coalesce((SELECT {due} FROM {table} WHERE {due} < $1 ORDER BY {due} LIMIT 1 OFFSET {AtOnce}), $1)",
            before) > 0)
        {
        }
    }
}
