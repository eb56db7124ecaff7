namespace Harborside.Server;

/// <summary>
/// Deletes expired rows. Because the machine's clock can be wrong for some hours, a row is deleted only when it has been expired by that
/// clock while the server ran for another day.
/// </summary>
internal sealed class Expiry(Database database, TimeProvider clock)
{
    // Small, because a row can be a save of a megabyte, and other requests can't write during a deletion.
    private const int RowsPerDeletion = 10;

    private static readonly TimeSpan Day = TimeSpan.FromDays(1), PauseBetweenPasses = TimeSpan.FromMinutes(5);
    private static readonly TimeSpan PauseBetweenDeletions = TimeSpan.FromMilliseconds(20);

    private long _lastPass = clock.GetTimestamp();

    /// <summary>Deletes expired rows if it is time for that. Call it after each request, with the time of the request.</summary>
    public Task PassAsync(DateTimeOffset now, CancellationToken end)
    {
        var last = Interlocked.Read(ref _lastPass);
        var ran = clock.GetElapsedTime(last);
        return ran >= PauseBetweenPasses && Interlocked.CompareExchange(ref _lastPass, clock.GetTimestamp(), last) == last
            && FindDue(now.ToUnixTimeSeconds(), (long)ran.TotalSeconds) is { } due
            ? DeleteAsync(due, end)
            : Task.CompletedTask;
    }

    // When the server has run for another day, returns the earliest time that the clock has shown during that day: rows that had expired by
    // then can be deleted. Otherwise returns null.
    private long? FindDue(long now, long ran) => database.Change(() =>
    {
        // The table is empty at first. The time before that doesn't count, because nobody knows what the clock showed then.
        var (earliest, seconds) = database.Read(
            "SELECT min(earliest, $1), ran + $2 FROM expiry", row => (row.GetInt64(0), row.GetInt64(1)), now, ran)
            .DefaultIfEmpty((now, 0)).Single();
        var isOver = seconds >= Day.TotalSeconds;
        database.Write("DELETE FROM expiry");
        database.Write("INSERT INTO expiry VALUES ($1, $2)", isOver ? now : earliest, isOver ? 0 : seconds);
        return isOver ? earliest : (long?)null;
    });

    // The rows aren't sorted by their time: in a table without an index, that would read the whole table for each deletion.
    private async Task DeleteAsync(long due, CancellationToken end)
    {
        foreach (var limit in database.Limits.Where(limit => limit.ExpiryColumn != null))
        {
            var key = string.Join(", ", database.Read(
                "SELECT name FROM pragma_table_info($1) WHERE pk > 0", row => row.GetString(0), limit.Table).DefaultIfEmpty("rowid"));
            do
            {
                await Task.Delay(PauseBetweenDeletions, end);
            }
            while (database.Write(
                $"""
                DELETE FROM {limit.Table} WHERE ({key}) IN
                    (SELECT {key} FROM {limit.Table} WHERE {limit.ExpiryColumn} < $1 LIMIT {RowsPerDeletion})
                """,
                due - (long)limit.Lifetime.TotalSeconds) > 0);
        }
    }
}
