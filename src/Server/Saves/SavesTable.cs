using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>
/// The saves of players. The last three saves of a town are kept, in case the newest one is damaged. If a player replaces the town by
/// another one, its save stays in the archive for 30 days.
/// </summary>
internal sealed class SavesTable
{
    public const int KeptSaves = 3;

    /// <summary>How many archived saves a player can have: more than anybody replaces in a month.</summary>
    public const int MaxArchivedSaves = 100;

    // The table limit for one account: twice as many as it can have today, because older servers moved the archives of linked accounts.
    private const int MaxOfAccount = 2 * (KeptSaves + MaxArchivedSaves);

    // The beginning of a condition; a comparison with the time follows. All accounts of a player have one archive together. Linking doesn't move the saves,
    // because nobody else could write meanwhile.
    private const string IsArchivedByPlayer = "user IN (SELECT id FROM accounts WHERE id = $1 OR joined = $1) AND archived_until";

    private const string MetadataColumns = "game_version, level, town, state, device, pushed";
    private const string Columns = $"{MetadataColumns}, payload";

    private static readonly TimeSpan TimeInArchive = TimeSpan.FromDays(30);

    private readonly Database _database;

    public SavesTable(Database database)
    {
        _database = database;
        database.Upgrade(
            "saves",
            [new TableLimit("saves", "user", Rows: MaxOfAccount)
            {
                MaxTextBytes = 150, MaxBlobBytes = SaveService.MaxSaveLength, ExpiryColumn = "archived_until",
            }],
            """
            CREATE TABLE saves (
                number INTEGER PRIMARY KEY AUTOINCREMENT,
                user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
                game_version TEXT NOT NULL,
                level INTEGER NOT NULL,
                town TEXT NOT NULL,
                state TEXT NOT NULL,
                device TEXT NOT NULL,
                pushed INTEGER NOT NULL,
                payload BLOB NOT NULL,
                archived_until INTEGER
            );
            CREATE INDEX saves_user ON saves (user, archived_until, number);
            """,
            """
            CREATE TRIGGER saves_joined AFTER UPDATE OF joined ON accounts BEGIN
                UPDATE saves SET user = NEW.joined WHERE user = NEW.id AND archived_until IS NOT NULL;
            END;
            """,

            // Without this index, Expiry would read all saves to find expired ones, and other requests couldn't write meanwhile.
            "CREATE INDEX saves_archived ON saves (archived_until) WHERE archived_until IS NOT NULL",
            "DROP TRIGGER saves_joined");
    }

    /// <summary>The last saves of the player's town, beginning with the newest.</summary>
    public List<TavrinCloudSaveData> FindKept(string userId) => _database.Read(
        $"SELECT {Columns} FROM saves WHERE user = $1 AND archived_until IS NULL ORDER BY number DESC LIMIT $2",
        ReadSave, userId, KeptSaves);

    /// <summary>Finds the save with this state among the last ones.</summary>
    public TavrinCloudSaveData? FindKept(string userId, string state) => _database.Read(
        $"SELECT {Columns} FROM saves WHERE user = $1 AND archived_until IS NULL AND state = $2 ORDER BY number DESC LIMIT 1",
        ReadSave, userId, state).SingleOrDefault();

    /// <summary>The archived saves without their payloads, beginning with the newest.</summary>
    public List<TavrinCloudSaveData> FindAllArchived(string userId, DateTimeOffset now) => _database.Read(
        $"SELECT {MetadataColumns}, x'' FROM saves WHERE {IsArchivedByPlayer} > $2 ORDER BY number DESC", ReadSave, userId, now.ToUnixTimeSeconds());

    /// <summary>The number and total size of the archived saves, without the one with the state <paramref name="besides"/>.</summary>
    public (int Count, long Bytes) MeasureArchive(string userId, string besides, DateTimeOffset now) => _database.Read(
        $"SELECT count(*), total(length(payload)) FROM saves WHERE {IsArchivedByPlayer} > $2 AND state <> $3",
        row => (row.GetInt32(0), (long)row.GetDouble(1)), userId, now.ToUnixTimeSeconds(), besides).Single();

    /// <summary>Whether a player can keep the archives of two accounts that are linked to each other.</summary>
    public bool CanJoin(string userId, string otherId) => _database.Read(
        """
        SELECT count(*) FROM saves WHERE archived_until IS NOT NULL
            AND user IN (SELECT id FROM accounts WHERE id IN ($1, $2) UNION ALL SELECT id FROM accounts WHERE joined IN ($1, $2))
        """,
        row => row.GetInt32(0), userId, otherId).Single() <= 2 * MaxArchivedSaves;

    public TavrinCloudSaveData? FindArchived(string userId, string state, DateTimeOffset now) => _database.Read(
        // Accounts that were linked can all have archived the same save. The inner query keeps SQLite from reading all these copies.
        $"SELECT {Columns} FROM saves WHERE number = (SELECT max(number) FROM saves WHERE {IsArchivedByPlayer} > $3 AND state = $2)",
        ReadSave, userId, state, now.ToUnixTimeSeconds()).SingleOrDefault();

    /// <summary>
    /// Deletes the archived copies of a save. Accounts to which others were linked can have a hundred. Nobody else can write during a deletion, so each
    /// transaction deletes only a few.
    /// </summary>
    /// <param name="keep">How many copies to keep, beginning with the newest.</param>
    public void DeleteArchived(string userId, string state, int keep = 0)
    {
        while (_database.Write(
            $"""
            DELETE FROM saves WHERE number IN
                (SELECT number FROM saves WHERE {IsArchivedByPlayer} IS NOT NULL AND state = $2 ORDER BY number DESC LIMIT 5 OFFSET $3)
            """,
            userId, state, keep) > 0)
        {
        }
    }

    /// <summary>
    /// Deletes a few saves of an account and of those that have joined it. Together they can have hundreds of megabytes, and nobody else
    /// can write during a deletion. It also overwrites the saves in the log, for which a full disk has little space. Returns false when there are none
    /// left.
    /// </summary>
    public bool DeleteSome(string userId) => _database.Write(
        """
        DELETE FROM saves WHERE number IN
            (SELECT number FROM saves WHERE user IN (SELECT id FROM accounts WHERE id = $1 OR joined = $1) LIMIT 2)
        """,
        userId) > 0;

    /// <summary>The newest save of the player's town, without its payload.</summary>
    public (long Number, string State, int Level)? FindNewest(string userId) => _database.Read<(long, string, int)?>(
        "SELECT number, state, level FROM saves WHERE user = $1 AND archived_until IS NULL ORDER BY number DESC LIMIT 1",
        row => (row.GetInt64(0), row.GetString(1), row.GetInt32(2)),
        userId).SingleOrDefault();

    /// <summary>
    /// The player's save with this number; null when newer ones have replaced it. If a backup was just restored, the number can belong to a save of
    /// somebody else.
    /// </summary>
    public TavrinCloudSaveData? Find(string userId, long number) =>
        _database.Read($"SELECT {Columns} FROM saves WHERE number = $1 AND user = $2", ReadSave, number, userId).SingleOrDefault();

    public void Add(string userId, TavrinCloudSaveData save, byte[] payload)
    {
        Insert(userId, save, payload, archivedUntil: null);
        _database.Write(
            """
            DELETE FROM saves WHERE user = $1 AND archived_until IS NULL AND number NOT IN
                (SELECT number FROM saves WHERE user = $1 AND archived_until IS NULL ORDER BY number DESC LIMIT $2)
            """,
            userId, KeptSaves);
    }

    public void Archive(string userId, TavrinCloudSaveData save, byte[] payload, DateTimeOffset now)
    {
        DeleteArchived(userId, save.SaveStateGuid);
        Insert(userId, save, payload, (now + TimeInArchive).ToUnixTimeSeconds());
    }

    /// <summary>Archives the newest save of a town that isn't played any more. Deletes the older ones, which nobody can open.</summary>
    public void ArchiveNewest(string userId, DateTimeOffset now)
    {
        _database.Write(
            """
            UPDATE saves SET archived_until = $2 WHERE number =
                (SELECT number FROM saves WHERE user = $1 AND archived_until IS NULL ORDER BY number DESC LIMIT 1)
            """,
            userId, (now + TimeInArchive).ToUnixTimeSeconds());
        _database.Write("DELETE FROM saves WHERE user = $1 AND archived_until IS NULL", userId);
    }

    private void Insert(string userId, TavrinCloudSaveData save, byte[] payload, long? archivedUntil) => _database.Write(
        """
        INSERT INTO saves (user, game_version, level, town, state, device, pushed, payload, archived_until)
        VALUES ($1, $2, $3, $4, $5, $6, $7, $8, $9)
        """,
        userId, save.GameVersion, save.PlayerLevel, save.SaveGuid, save.SaveStateGuid, save.LastPushedDeviceId, save.PushedTimeStampMillis,
        payload, archivedUntil);

    private static TavrinCloudSaveData ReadSave(SqliteDataReader row) => new()
    {
        GameVersion = row.GetString(0),
        PlayerLevel = row.GetInt32(1),
        SaveGuid = row.GetString(2),
        SaveStateGuid = row.GetString(3),
        LastPushedDeviceId = row.GetString(4),
        PushedTimeStampMillis = row.GetInt64(5),
        GamePayloadBase64 = Convert.ToBase64String(row.GetFieldValue<byte[]>(6)),
    };
}
