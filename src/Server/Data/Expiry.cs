namespace Harborside.Server;

/// <summary>
/// Deletes expired rows. Because the machine's clock can be wrong for some hours, a row is deleted only when it has been expired by that
/// clock while the server ran for another day.
/// </summary>
internal sealed class Expiry(Database database, TimeProvider clock)
{
    // Each may be a save of a megabyte, and nobody can write while some are deleted.
    private const int RowsAtOnce = 10;

    private static readonly TimeSpan Day = TimeSpan.FromDays(1), Pause = TimeSpan.FromMinutes(5);
    private static readonly TimeSpan RestBetweenSteps = TimeSpan.FromMilliseconds(20);

    private long _last = clock.GetTimestamp();

    /// <summary>To be called now and then, with the time of the requests.</summary>
    public Task PassAsync(DateTimeOffset now, CancellationToken end)
    {
        var last = Interlocked.Read(ref _last);
        var ran = clock.GetElapsedTime(last);
        return ran >= Pause && Interlocked.CompareExchange(ref _last, clock.GetTimestamp(), last) == last
            && FindDue(now.ToUnixTimeSeconds(), (long)ran.TotalSeconds) is { } due
            ? DeleteAsync(due, end)
            : Task.CompletedTask;
    }

    // Once a day: the time before which rows must have expired to be deleted now.
    private long? FindDue(long now, long ran) => database.Change(() =>
    {
        // What the clock said before the first look isn't known.
        var (earliest, seconds) = database.Read(
            "SELECT min(earliest, $1), ran + $2 FROM expiry", row => (row.GetInt64(0), row.GetInt64(1)), now, ran)
            .DefaultIfEmpty((now, 0)).Single();
        var isOver = seconds >= Day.TotalSeconds;
        database.Write("DELETE FROM expiry");
        database.Write("INSERT INTO expiry VALUES ($1, $2)", isOver ? now : earliest, isOver ? 0 : seconds);
        return isOver ? earliest : (long?)null;
    });

    // Sorting the expired rows would read all of a table without an index for each step. Without that, a step ends at the first rows that it finds.
    private async Task DeleteAsync(long due, CancellationToken end)
    {
        foreach (var limit in database.Limits.Where(limit => limit.Due != null))
        {
            var key = string.Join(", ", database.Read(
                "SELECT name FROM pragma_table_info($1) WHERE pk > 0", row => row.GetString(0), limit.Table).DefaultIfEmpty("rowid"));
            do
            {
                await Task.Delay(RestBetweenSteps, end);
            }
            while (database.Write(
                $"""
                DELETE FROM {limit.Table} WHERE ({key}) IN
                    (SELECT {key} FROM {limit.Table} WHERE {limit.Due} < $1 LIMIT {RowsAtOnce})
                """,
                due - (long)limit.Lifetime.TotalSeconds) > 0);
        }
    }
}
