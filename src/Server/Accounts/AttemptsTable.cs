namespace Harborside.Server;

/// <summary>Counts attempts, such as sign-ins, and refuses them when there were too many, so that nobody can guess passwords and codes.</summary>
internal sealed class AttemptsTable
{
    private static readonly TimeSpan Window = TimeSpan.FromMinutes(15), ClockTolerance = TimeSpan.FromMinutes(1);

    private readonly Database _database;

    public AttemptsTable(Database database)
    {
        _database = database;
        database.Upgrade(
            "attempts",
            [TableLimit.LimitedElsewhere("attempts")],
            "CREATE TABLE attempts (what TEXT PRIMARY KEY, count INTEGER NOT NULL, since INTEGER NOT NULL) WITHOUT ROWID",
            "CREATE INDEX attempts_since ON attempts (since)");
    }

    /// <summary>Counts an attempt for each group, and refuses it if one of them has had too many. Groups with a larger share may have more.</summary>
    public void Count(
        string name, IReadOnlyList<Group> groups, int max, DateTimeOffset now, TavrinAPIResponseCode refusal = TavrinAPIResponseCode.Unauthorized) =>
        _database.Change(() =>
        {
            foreach (var group in groups)
                Count($"{name} {group.Name}", max * group.Share, now, refusal);
        });

    /// <summary>Counts an attempt, and refuses it if there were too many in the 15 minutes since the first one.</summary>
    public void Count(string name, int max, DateTimeOffset now, TavrinAPIResponseCode refusal = TavrinAPIResponseCode.Unauthorized)
    {
        var time = now.ToUnixTimeSeconds();
        var isRefused = _database.Change(() =>
        {
            // Times in the future were written while the clock was wrong, except the nearest: they belong to requests that began later.
            _database.Write("DELETE FROM attempts WHERE since > $1", time + (long)ClockTolerance.TotalSeconds);
            _database.Write("DELETE FROM attempts WHERE since < $1", time - (long)Window.TotalSeconds);
            return _database.Read(
                "INSERT INTO attempts VALUES ($1, 1, $2) ON CONFLICT (what) DO UPDATE SET count = count + 1 WHERE count < $3 RETURNING count",
                _ => true,
                name,
                time,
                max).Count == 0;
        });
        if (isRefused)
            throw new RequestRefusedException(refusal, "Too many attempts");
    }

    /// <summary>Subtracts an attempt that was counted for these groups, because it succeeded.</summary>
    public void Subtract(string name, IReadOnlyList<Group> groups) => _database.Change(() =>
    {
        foreach (var group in groups)
            _database.Write("UPDATE attempts SET count = count - 1 WHERE what = $1 AND count > 0", $"{name} {group.Name}");
    });

    public void Delete(string name) => _database.Write("DELETE FROM attempts WHERE what = $1", name);
}
