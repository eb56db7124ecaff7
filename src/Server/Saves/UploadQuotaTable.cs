namespace Harborside.Server;

/// <summary>
/// Limits how much each group of callers can add to the database: saves, and rows that belong to no account yet. What they have added
/// counts less and less over time. A full quota is available again after a month, that of a single save after some minutes.
/// </summary>
internal sealed class UploadQuotaTable
{
    private static readonly long Month = (long)TimeSpan.FromDays(30).TotalSeconds;

    private readonly Database _database;
    private readonly long _maxBytes;

    public UploadQuotaTable(GameHost host)
    {
        (_database, _maxBytes) = (host.Database, host.Options.MaxSaveBytesPerMonth);
        _database.Upgrade(
            "growth",
            [TableLimit.LimitedElsewhere("growth")],
            "CREATE TABLE growth (name TEXT PRIMARY KEY, forgotten INTEGER NOT NULL) WITHOUT ROWID",
            """
            -- The time of the last change. If the clock was set back since then, the used amount is measured from here.
            ALTER TABLE growth ADD COLUMN counted INTEGER NOT NULL DEFAULT 0
            """,
            "CREATE INDEX growth_forgotten ON growth (forgotten)");
    }

    /// <summary>Counts bytes for all groups of the caller, and refuses the request if that exceeds the quota of one of them.</summary>
    /// <param name="kind">A prefix for everything that isn't a save. Each kind has a quota of its own.</param>
    public void Add(Caller caller, long bytes, DateTimeOffset now, string kind = "") => _database.Change(() =>
    {
        var time = now.ToUnixTimeSeconds();
        _database.Write("DELETE FROM growth WHERE forgotten < $1", time);
        foreach (var group in caller.Groups)
        {
            var isRefused = _database.Read(
                """
                INSERT INTO growth VALUES ($1, $2 + $3, $2)
                ON CONFLICT (name) DO UPDATE SET forgotten = forgotten - max(counted, $2) + $2 + $3, counted = $2
                WHERE forgotten - max(counted, $2) + $3 <= $4 RETURNING forgotten
                """,
                _ => true,
                kind + group.Name,
                time,
                Month * bytes / (_maxBytes * group.Share),
                Month).Count == 0;
            if (isRefused)
                throw new RequestRefusedException(TavrinAPIResponseCode.Unknown, "The upload quota of this network is used up");
        }
    });
}
