namespace Harborside.Server;

/// <summary>The islands of each player as visitors see them, and who has visited and liked them.</summary>
internal sealed class VisitsTable
{
    private readonly Database _database;

    public VisitsTable(Database database)
    {
        _database = database;
        database.Upgrade(
            "visits",
            [
                new TableLimit("visits", "user", Rows: 1) { MaxBlobBytes = SaveService.MaxSaveLength }, new TableLimit("visitors", "visitor", Rows: 2000),
                new TableLimit("popularity", "user", Rows: 1),
            ],
            """
            CREATE TABLE visits (
                user TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE,
                game_version TEXT NOT NULL,
                data_version INTEGER NOT NULL,
                town TEXT NOT NULL,
                islands BLOB NOT NULL
            ) WITHOUT ROWID;
            """,
            """
            CREATE TRIGGER visits_joined AFTER UPDATE OF joined ON accounts BEGIN DELETE FROM visits WHERE user = NEW.id; END;
            """,
            """
            CREATE TABLE visitors (
                user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
                visitor TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
                has_liked INTEGER NOT NULL,
                PRIMARY KEY (user, visitor)
            ) WITHOUT ROWID;
            CREATE INDEX visitors_visitor ON visitors (visitor);
            CREATE TRIGGER visitors_joined AFTER UPDATE OF joined ON accounts BEGIN DELETE FROM visitors WHERE user = NEW.id OR visitor = NEW.id; END;
            """,
            """
            -- The numbers of visits and likes, so that a visit doesn't have to count all rows of visitors.
            CREATE TABLE popularity (
                user TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE,
                visits INTEGER NOT NULL,
                likes INTEGER NOT NULL
            ) WITHOUT ROWID;
            INSERT INTO popularity SELECT user, count(*), sum(has_liked) FROM visitors GROUP BY user;
            CREATE TRIGGER visitors_added AFTER INSERT ON visitors BEGIN
                INSERT INTO popularity VALUES (NEW.user, 1, NEW.has_liked) ON CONFLICT (user) DO UPDATE SET visits = visits + 1, likes = likes + NEW.has_liked;
            END;
            CREATE TRIGGER visitors_changed AFTER UPDATE ON visitors BEGIN
                UPDATE popularity SET likes = likes + NEW.has_liked - OLD.has_liked WHERE user = NEW.user;
            END;
            CREATE TRIGGER visitors_removed AFTER DELETE ON visitors BEGIN
                UPDATE popularity SET visits = visits - 1, likes = likes - OLD.has_liked WHERE user = OLD.user;
            END;
            """,
            """
            -- The same table, but with row ids. Without them, SQLite reads the islands of many other players to find those of one.
            DROP TRIGGER visits_joined;
            CREATE TABLE new_visits (
                user TEXT PRIMARY KEY NOT NULL REFERENCES accounts ON DELETE CASCADE,
                game_version TEXT NOT NULL,
                data_version INTEGER NOT NULL,
                town TEXT NOT NULL,
                islands BLOB NOT NULL
            );
            INSERT INTO new_visits SELECT * FROM visits;
            DROP TABLE visits;
            ALTER TABLE new_visits RENAME TO visits;
            CREATE TRIGGER visits_joined AFTER UPDATE OF joined ON accounts BEGIN DELETE FROM visits WHERE user = NEW.id; END;
            """);
    }

    public void Set(string user, TavrinVisitingData data, byte[] islands) => _database.Write(
        "INSERT OR REPLACE INTO visits VALUES ($1, $2, $3, $4, $5)", user, data.GameVersion, data.DataVersion, data.SaveGuid, islands);

    public bool Exists(string user) => _database.Read("SELECT 1 FROM visits WHERE user = $1", _ => true, user).Count > 0;

    /// <summary>Adds a visitor, or a like of an earlier one. Returns how many players have visited these islands and how many like them.</summary>
    public (int Visits, int Likes) AddVisitor(string user, string visitor, bool hasLiked)
    {
        _database.Write(
            "INSERT INTO visitors VALUES ($1, $2, $3) ON CONFLICT (user, visitor) DO UPDATE SET has_liked = max(has_liked, $3)", user, visitor, hasLiked);
        return _database.Read("SELECT visits, likes FROM popularity WHERE user = $1", row => (row.GetInt32(0), row.GetInt32(1)), user).Single();
    }

    /// <summary>
    /// Deletes some visits by and to a player. There can be thousands, and nobody else can write during a deletion. Returns false when there are none left.
    /// </summary>
    public bool DeleteSome(string user) => _database.Change(() =>
        _database.Write("DELETE FROM visitors WHERE visitor = $1 AND user IN (SELECT user FROM visitors WHERE visitor = $1 LIMIT 50)", user)
        + _database.Write("DELETE FROM visitors WHERE user = $1 AND visitor IN (SELECT visitor FROM visitors WHERE user = $1 LIMIT 50)", user)) > 0;

    public TavrinVisitingData? Find(string user) => _database.Read(
        "SELECT game_version, data_version, town, islands FROM visits WHERE user = $1",
        row => new TavrinVisitingData
        {
            OwnerMasterAccountId = user,
            GameVersion = row.GetString(0),
            DataVersion = row.GetInt32(1),
            SaveGuid = row.GetString(2),
            VisitingDataPayloadBase64 = Convert.ToBase64String(row.GetFieldValue<byte[]>(3)),
        },
        user).SingleOrDefault();
}
