namespace Harborside.Server;

/// <summary>
/// How much of the disk those who share limits have filled with towns, or with something else that belongs to no account yet. It is forgotten
/// bit by bit: all that they may fill takes a month, a single town some minutes.
/// </summary>
internal sealed class UploadQuotaTable
{
    private static readonly long Month = (long)TimeSpan.FromDays(30).TotalSeconds;

    private readonly Database _database;
    private readonly long _most;

    public UploadQuotaTable(GameHost host)
    {
        (_database, _most) = (host.Database, host.Options.MaxSaveBytesPerMonth);
        _database.Upgrade(
            "growth",
            [TableLimit.Elsewhere("growth")],
            "CREATE TABLE growth (name TEXT PRIMARY KEY, forgotten INTEGER NOT NULL) WITHOUT ROWID",
            """
            -- By which time: when the clock goes back, all of it does.
            ALTER TABLE growth ADD COLUMN counted INTEGER NOT NULL DEFAULT 0
            """,
            "CREATE INDEX growth_forgotten ON growth (forgotten)");
    }

    /// <summary>Refuses what is too much.</summary>
    /// <param name="kind">What isn't counted together with towns.</param>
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
                Month * bytes / (_most * group.Share),
                Month).Count == 0;
            if (isRefused)
                throw new RequestRefusedException(TavrinAPIResponseCode.Unknown, "Too much has come from there lately");
        }
    });
}
