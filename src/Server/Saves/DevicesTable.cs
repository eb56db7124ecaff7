namespace Harborside.Server;

/// <summary>On which computers a player has his town, and on which of them he plays it.</summary>
internal sealed class DevicesTable
{
    private readonly Database _database;

    public DevicesTable(Database database)
    {
        _database = database;
        database.Upgrade(
            "devices",
            """
            CREATE TABLE devices (
                user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
                device TEXT NOT NULL,
                -- The newest save that came from there; until one did, ''.
                state TEXT NOT NULL,
                -- Grows with each computer that takes the town over: the highest one has it. 0 for those that never did.
                turn INTEGER NOT NULL,
                PRIMARY KEY (user, device)
            ) WITHOUT ROWID
            """);
    }

    public string FindState(string userId, string device) => _database.Read(
        "SELECT state FROM devices WHERE user = $1 AND device = $2", row => row.GetString(0), userId, device).SingleOrDefault("");

    public void SetState(string userId, string device, string state) => _database.Write(
        "INSERT INTO devices VALUES ($1, $2, $3, 0) ON CONFLICT (user, device) DO UPDATE SET state = $3", userId, device, state);

    /// <summary>From now on the town is played there.</summary>
    public void TakeOver(string userId, string device) => _database.Write(
        """
        INSERT INTO devices VALUES ($1, $2, '', (SELECT coalesce(max(turn), 0) + 1 FROM devices WHERE user = $1))
        ON CONFLICT (user, device) DO UPDATE SET turn = excluded.turn
        """,
        userId, device);

    /// <summary>Whether another computer than this one has taken the town over.</summary>
    public bool IsPlayedElsewhere(string userId, string device) => _database.Read(
        "SELECT device FROM devices WHERE user = $1 AND turn > 0 ORDER BY turn DESC LIMIT 1", row => row.GetString(0), userId)
        .Any(holder => holder != device);
}
