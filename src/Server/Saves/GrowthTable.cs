namespace Harborside.Server;

/// <summary>
/// How much of the disk those who share limits have filled with towns. It is forgotten bit by bit: all that they may fill takes a month, a single
/// town some minutes.
/// </summary>
internal sealed class GrowthTable
{
    private static readonly long Month = (long)TimeSpan.FromDays(30).TotalSeconds;

    private readonly Database _database;
    private readonly long _most;

    public GrowthTable(GameHost host)
    {
        (_database, _most) = (host.Database, host.Options.MostBytesOfTowns);
        _database.Upgrade("growth", "CREATE TABLE growth (name TEXT PRIMARY KEY, forgotten INTEGER NOT NULL) WITHOUT ROWID");
    }

    /// <summary>Refuses what is too much.</summary>
    public void Add(Caller caller, long bytes, DateTimeOffset now) => _database.Change(() =>
    {
        var time = now.ToUnixTimeSeconds();
        _database.Write("DELETE FROM growth WHERE forgotten < $1 OR forgotten > $2", time, time + Month);
        foreach (var group in caller.Groups)
        {
            var isRefused = _database.Read(
                """
                INSERT INTO growth VALUES ($1, $2 + $3)
                ON CONFLICT (name) DO UPDATE SET forgotten = forgotten + $3 WHERE forgotten + $3 <= $2 + $4 RETURNING forgotten
                """,
                _ => true,
                group.Name,
                time,
                Month * bytes / (_most * group.Share),
                Month).Count == 0;
            if (isRefused)
                throw new Refusal(TavrinAPIResponseCode.Unknown, "Too many towns have come from there lately");
        }
    });
}
