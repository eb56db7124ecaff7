namespace Harborside.Server;

/// <summary>The devices on which each player has the town, and which of them plays it now.</summary>
internal sealed class DevicesTable
{
    private readonly Database _database;

    public DevicesTable(Database database)
    {
        _database = database;
        database.Upgrade(
            "devices",

            // The device that plays the town is never deleted to make room for others.
            [new TableLimit("devices", "user", Rows: 50)
            {
                EvictionOrder = "CASE WHEN turn = 0 OR turn < (SELECT max(turn) FROM devices WHERE user = NEW.user) THEN turn END",
            }],
            """
            CREATE TABLE devices (
                user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
                device TEXT NOT NULL,
                -- The state id of the newest save that the device has sent; '' if it has sent none.
                state TEXT NOT NULL,
                -- A number that grows each time that a device takes the town over. The device with the highest one plays it. 0 if it never did.
                turn INTEGER NOT NULL,
                PRIMARY KEY (user, device)
            ) WITHOUT ROWID
            """,
            """
            -- Whether the device has changes that aren't in that save yet.
            ALTER TABLE devices ADD COLUMN has_news INTEGER NOT NULL DEFAULT 0
            """,
            """
            -- If an account is linked, the device with its newest save asks the player which town to keep. The other devices have older copies of that
            -- save, so they must not ask again.
            CREATE TRIGGER devices_joined AFTER UPDATE OF joined ON accounts BEGIN
                UPDATE OR IGNORE devices SET user = NEW.joined, turn = 0, has_news = 0
                WHERE user = NEW.id AND state <> (SELECT state FROM saves WHERE user = NEW.id AND archived_until IS NULL ORDER BY number DESC LIMIT 1);
            END
            """);
    }

    /// <summary>The newest save that this device has sent, or another one from which it got its copy; empty if there is none.</summary>
    /// <param name="current">The save that the device has now.</param>
    public string FindState(string userId, string device, string current) => _database.Read(
        "SELECT state FROM devices WHERE user = $1 AND (device = $2 OR (state = $3 AND state <> '')) ORDER BY state = $3 DESC LIMIT 1",
        row => row.GetString(0), userId, device, current).SingleOrDefault("");

    public void SetState(string userId, string device, string state, bool hasNews) => _database.Write(
        "INSERT INTO devices VALUES ($1, $2, $3, 0, $4) ON CONFLICT (user, device) DO UPDATE SET state = $3, has_news = $4",
        userId, device, state, hasNews);

    /// <summary>Makes this device the one that plays the town.</summary>
    public void TakeOver(string userId, string device) => _database.Write(
        """
        INSERT INTO devices VALUES ($1, $2, '', (SELECT coalesce(max(turn), 0) + 1 FROM devices WHERE user = $1), 0)
        ON CONFLICT (user, device) DO UPDATE SET turn = excluded.turn, has_news = 0
        """,
        userId, device);

    /// <summary>Whether the player has registered or played on this device.</summary>
    public bool Contains(string userId, string device) =>
        device != "" && _database.Read("SELECT 1 FROM devices WHERE user = $1 AND device = $2", _ => true, userId, device).Count > 0;

    /// <summary>Whether any device has played the town or sent a save, or the player has registered on another device than this one.</summary>
    public bool IsInUse(string userId, string device) => _database.Read(
        "SELECT 1 FROM devices WHERE user = $1 AND (turn > 0 OR state <> '' OR device <> $2) LIMIT 1", _ => true, userId, device).Count > 0;

    /// <summary>Whether another device plays the town now.</summary>
    public bool IsPlayedElsewhere(string userId, string device) => _database.Read(
        "SELECT device FROM devices WHERE user = $1 AND turn > 0 ORDER BY turn DESC LIMIT 1", row => row.GetString(0), userId)
        .Any(holder => holder != device);

    /// <summary>Whether the player has changed the town on this device since its last save was sent.</summary>
    public bool HasUnsentChanges(string userId, string device) =>
        _database.Read("SELECT 1 FROM devices WHERE user = $1 AND device = $2 AND has_news", _ => true, userId, device).Count > 0;

    /// <summary>Whether the player has changed the town on other devices since their last saves were sent.</summary>
    public bool HaveOthersUnsentChanges(string userId, string device) =>
        _database.Read("SELECT 1 FROM devices WHERE user = $1 AND device <> $2 AND has_news", _ => true, userId, device).Count > 0;

    /// <summary>Remembers that this device has changes that it hasn't sent. Does nothing if another device has just taken the town over.</summary>
    public void MarkUnsentChanges(string userId, string device) => _database.Write(
        "UPDATE devices SET has_news = 1 WHERE user = $1 AND device = $2 AND turn = (SELECT max(turn) FROM devices WHERE user = $1)", userId, device);

    /// <summary>Stops waiting for the changes of other devices.</summary>
    public void ClearUnsentChangesOfOthers(string userId, string device) =>
        _database.Write("UPDATE devices SET has_news = 0 WHERE user = $1 AND device <> $2", userId, device);
}
