namespace Harborside.Server;

/// <summary>Counts what must not be tried too often, so that nobody guesses passwords and codes.</summary>
internal sealed class AttemptsTable
{
    private static readonly TimeSpan Window = TimeSpan.FromMinutes(15), LongestWay = TimeSpan.FromMinutes(1);

    private readonly Database _database;

    public AttemptsTable(Database database)
    {
        _database = database;
        database.Upgrade(
            "attempts",
            [TableLimit.Elsewhere("attempts")],
            "CREATE TABLE attempts (what TEXT PRIMARY KEY, count INTEGER NOT NULL, since INTEGER NOT NULL) WITHOUT ROWID",
            "CREATE INDEX attempts_since ON attempts (since)");
    }

    /// <summary>Counts one more attempt of all groups and refuses it when there were too many of one of them. Large ones may have more.</summary>
    public void Count(string what, IReadOnlyList<Group> groups, int most, DateTimeOffset now) => _database.Change(() =>
    {
        foreach (var group in groups)
            Count($"{what} {group.Name}", most * group.Share, now);
    });

    /// <summary>Counts one more attempt and refuses it when there were too many in the last quarter of an hour.</summary>
    public void Count(string what, int most, DateTimeOffset now)
    {
        var time = now.ToUnixTimeSeconds();
        var isRefused = _database.Change(() =>
        {
            // From the future is what a clock that was wrong has left, but not what came while this request was on its way.
            _database.Write("DELETE FROM attempts WHERE since > $1", time + (long)LongestWay.TotalSeconds);
            _database.Write("DELETE FROM attempts WHERE since < $1", time - (long)Window.TotalSeconds);
            return _database.Read(
                "INSERT INTO attempts VALUES ($1, 1, $2) ON CONFLICT (what) DO UPDATE SET count = count + 1 WHERE count < $3 RETURNING count",
                _ => true,
                what,
                time,
                most).Count == 0;
        });
        if (isRefused)
            throw new RequestRefusedException(TavrinAPIResponseCode.Unauthorized, "Too many attempts");
    }

    /// <summary>Takes back one attempt that <see cref="Count(string, IReadOnlyList{Group}, int, DateTimeOffset)"/> counted, because it was right.</summary>
    public void TakeBack(string what, IReadOnlyList<Group> groups) => _database.Change(() =>
    {
        foreach (var group in groups)
            _database.Write("UPDATE attempts SET count = count - 1 WHERE what = $1 AND count > 0", $"{what} {group.Name}");
    });

    public void Forget(string what) => _database.Write("DELETE FROM attempts WHERE what = $1", what);
}
