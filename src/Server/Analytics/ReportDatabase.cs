using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>
/// The tables for what games report, such as analytics events and errors. A standalone server has a separate file for them, so that many
/// reports don't delay saves. When that file has reached its maximum size, the oldest rows are deleted.
/// </summary>
public sealed class ReportDatabase(Database database, DiskSpaceGuard? disk = null)
{
    private const int MaxTextBytes = 4 << 20;

    // Estimated size of a row without its texts.
    private const int RowBytes = 100;

    // In bytes, for each network: what a game has collected in a day without a connection, then as much as a few players send.
    private readonly TokenBucket _rateLimit = new(atOnce: 4 << 20, perSecond: 8 << 10);

    // Tables whose oldest rows are deleted when the file is full.
    private readonly List<string> _evictableTables = [];

    public static readonly TimeSpan Lifetime = TimeSpan.FromDays(90);

    public Database Database => database;

    /// <summary>Creates tables whose oldest rows are deleted when the file is full.</summary>
    /// <param name="tables">Each has a column "received" with the time in Unix seconds.</param>
    /// <param name="steps">The SQL that creates them, as in <see cref="Database.Upgrade"/>.</param>
    public void Add(string subject, string[] tables, params string[] steps)
    {
        AddWithoutEviction(subject, tables, steps);
        _evictableTables.AddRange(tables);
    }

    /// <summary>
    /// Creates tables whose rows are only deleted at the end of their <see cref="Lifetime"/>. Count new rows in
    /// <see cref="UploadQuotaTable"/>, so that they can't fill the file.
    /// </summary>
    public void AddWithoutEviction(string subject, string[] tables, params string[] steps) => database.Upgrade(
        subject,
        [.. tables.Select(table => TableLimit.LimitedElsewhere(table) with { MaxTextBytes = MaxTextBytes, ExpiryColumn = "received", Lifetime = Lifetime })],
        steps);

    /// <summary>Adds rows to a table, unless the caller's network has sent too much lately or the disk is nearly full.</summary>
    /// <param name="rows">The values of each row, without "received".</param>
    public Response Store(Request request, string table, params IReadOnlyList<object[]> rows)
    {
        if (!_rateLimit.TryTake(request.Caller, rows.Sum(row => RowBytes + row.OfType<string>().Sum(text => text.Length))))
            return Response.TooManyRequests;
        if (disk?.HasSpaceForLargeRequests() == false)
            return Response.InsufficientStorage;
        while (true)
        {
            try
            {
                database.Change(() =>
                {
                    foreach (var row in rows)
                        Write(table, [request.Now.ToUnixTimeSeconds(), .. row]);
                });
                return Response.Text("");
            }
            catch (SqliteException exception) when (Database.IsFull(exception) && MakeRoom())
            {
            }
        }
    }

    private void Write(string table, object[] values) =>
        database.Write($"INSERT INTO {table} VALUES ({string.Join(", ", values.Select((_, index) => $"${index + 1}"))})", values);

    /// <summary>Deletes the oldest 64th of each table, so that other requests soon can write again. Returns false if there was nothing to delete.</summary>
    private bool MakeRoom() => database.Change(() => _evictableTables.Sum(table => database.Write(
        $"""
        DELETE FROM {table} WHERE rowid <=
            (SELECT min(rowid) FROM {table}) + ((SELECT max(rowid) FROM {table}) - (SELECT min(rowid) FROM {table})) / 64
        """))) > 0;
}
