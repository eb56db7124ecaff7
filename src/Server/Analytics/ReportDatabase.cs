using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>
/// What games tell without being asked who they are. It has a file of its own, which grows only so far: then the oldest makes room, and no
/// flood of reports keeps a town waiting.
/// </summary>
public sealed class ReportDatabase(Database database, DiskSpaceGuard? disk = null)
{
    private const int LongestText = 4 << 20;

    // What a row takes beside its texts.
    private const int RowBytes = 100;

    // Bytes for each network: a day of play in one go, then what a few players need.
    private readonly TokenBucket _rateLimit = new(atOnce: 4 << 20, perSecond: 8 << 10);

    // Where the oldest makes room.
    private readonly List<string> _flowing = [];

    public static readonly TimeSpan Lifetime = TimeSpan.FromDays(90);

    public Database Database => database;

    /// <param name="tables">Each has a column "received" with the time in Unix seconds.</param>
    /// <param name="steps">What makes them, as in <see cref="Database.Upgrade"/>.</param>
    public void Add(string subject, string[] tables, params string[] steps)
    {
        AddLasting(subject, tables, steps);
        _flowing.AddRange(tables);
    }

    /// <summary>The same for what must not make room for others before its time. Whoever sends it pays for it in <see cref="UploadQuotaTable"/>.</summary>
    public void AddLasting(string subject, string[] tables, params string[] steps) => database.Upgrade(
        subject, [.. tables.Select(table => TableLimit.Elsewhere(table) with { LongestText = LongestText, Due = "received", Lifetime = Lifetime })], steps);

    /// <summary>Adds to one of the tables, unless too much came from there lately.</summary>
    /// <param name="rows">What follows "received" in each row.</param>
    public Response Keep(Request request, string table, params IReadOnlyList<object[]> rows)
    {
        if (!_rateLimit.TryTake(request.Caller, rows.Sum(row => RowBytes + row.OfType<string>().Sum(text => text.Length))))
            return Response.TooManyRequests;
        if (disk?.IsPlenty() == false)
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
            catch (SqliteException exception) when (exception.SqliteErrorCode == Database.Full && MakeRoom())
            {
            }
        }
    }

    private void Write(string table, object[] values) =>
        database.Write($"INSERT INTO {table} VALUES ({string.Join(", ", values.Select((_, index) => $"${index + 1}"))})", values);

    /// <summary>Deletes the oldest eighth. Returns false when there is nothing left.</summary>
    private bool MakeRoom() => database.Change(() => _flowing.Sum(table => database.Write(
        $"""
        DELETE FROM {table} WHERE rowid <=
            (SELECT min(rowid) FROM {table}) + ((SELECT max(rowid) FROM {table}) - (SELECT min(rowid) FROM {table})) / 8
        """))) > 0;
}
