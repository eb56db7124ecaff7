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

            // The town stays with the computer that has it.
            [new TableLimit("devices", "user", Rows: 50)
            {
                Oldest = "CASE WHEN turn = 0 OR turn < (SELECT max(turn) FROM devices WHERE user = NEW.user) THEN turn END",
            }],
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
            """,
            """
            -- Whether the player has done something there that isn't in that save yet.
            ALTER TABLE devices ADD COLUMN has_news INTEGER NOT NULL DEFAULT 0
            """);
    }

    /// <param name="current">What the device has now. It may have got that as a copy from another one.</param>
    public string FindState(string userId, string device, string current) => _database.Read(
        "SELECT state FROM devices WHERE user = $1 AND (device = $2 OR (state = $3 AND state <> '')) ORDER BY state = $3 DESC LIMIT 1",
        row => row.GetString(0), userId, device, current).SingleOrDefault("");

    public void SetState(string userId, string device, string state, bool hasNews) => _database.Write(
        "INSERT INTO devices VALUES ($1, $2, $3, 0, $4) ON CONFLICT (user, device) DO UPDATE SET state = $3, has_news = $4",
        userId, device, state, hasNews);

    /// <summary>From now on the town is played there.</summary>
    public void TakeOver(string userId, string device) => _database.Write(
        """
        INSERT INTO devices VALUES ($1, $2, '', (SELECT coalesce(max(turn), 0) + 1 FROM devices WHERE user = $1), 0)
        ON CONFLICT (user, device) DO UPDATE SET turn = excluded.turn, has_news = 0
        """,
        userId, device);

    /// <summary>Whether another computer than this one has taken the town over.</summary>
    public bool IsPlayedElsewhere(string userId, string device) => _database.Read(
        "SELECT device FROM devices WHERE user = $1 AND turn > 0 ORDER BY turn DESC LIMIT 1", row => row.GetString(0), userId)
        .Any(holder => holder != device);

    public bool HasNews(string userId, string device) =>
        _database.Read("SELECT 1 FROM devices WHERE user = $1 AND device = $2 AND has_news", _ => true, userId, device).Count > 0;

    public bool HaveOthersNews(string userId, string device) =>
        _database.Read("SELECT 1 FROM devices WHERE user = $1 AND device <> $2 AND has_news", _ => true, userId, device).Count > 0;

    /// <summary>Changes nothing when another computer has just taken the town over.</summary>
    public void AnnounceNews(string userId, string device) => _database.Write(
        "UPDATE devices SET has_news = 1 WHERE user = $1 AND device = $2 AND turn = (SELECT max(turn) FROM devices WHERE user = $1)", userId, device);

    /// <summary>Nobody waits any longer for what was done on other computers.</summary>
    public void ForgetNewsOfOthers(string userId, string device) =>
        _database.Write("UPDATE devices SET has_news = 0 WHERE user = $1 AND device <> $2", userId, device);
}
