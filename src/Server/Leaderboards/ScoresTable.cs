using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>The scores of all players in the leaderboard.</summary>
internal sealed class ScoresTable
{
    private readonly Database _database;

    public ScoresTable(Database database)
    {
        _database = database;
        database.Upgrade(
            "scores",
            [new TableLimit("scores", "user", Rows: 1)],
            """
            CREATE TABLE scores (
                user TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE,
                level INTEGER NOT NULL,
                gold INTEGER NOT NULL,
                silver INTEGER NOT NULL,
                bronze INTEGER NOT NULL,
                total INTEGER NOT NULL
            ) WITHOUT ROWID;
            CREATE INDEX scores_total ON scores (total);
            """,
            """
            CREATE TRIGGER scores_joined AFTER UPDATE OF joined ON accounts BEGIN DELETE FROM scores WHERE user = NEW.id; END;
            """,
            "-- Created a table with counts, which the next step deletes.",
            """
            DROP TRIGGER IF EXISTS scores_ladder_added;
            DROP TRIGGER IF EXISTS scores_ladder_moved;
            DROP TRIGGER IF EXISTS scores_ladder_removed;
            DROP TABLE IF EXISTS scores_ladder;
            """);
    }

    public void Set(SimpleLeaderboardsEntry entry) => _database.Write(
        "INSERT OR REPLACE INTO scores VALUES ($1, $2, $3, $4, $5, $6)",
        entry.UserId, entry.XPLevel, entry.PrimaryScore, entry.SecondaryScore, entry.TertiaryScore, entry.TotalScore);

    public void Delete(string user) => _database.Write("DELETE FROM scores WHERE user = $1", user);

    public SimpleLeaderboardsEntry? Find(string user) => _database.Read(
        "SELECT user, level, gold, silver, bronze, total FROM scores WHERE user = $1", ReadEntry, user).SingleOrDefault();

    /// <summary>The highest scores up to this one, in descending order.</summary>
    public List<SimpleLeaderboardsEntry> FindUpTo(long total, int amount) => _database.Read(
        "SELECT user, level, gold, silver, bronze, total FROM scores WHERE total <= $1 ORDER BY total DESC LIMIT $2", ReadEntry, total, amount);

    /// <summary>The lowest scores above this one, in ascending order.</summary>
    public List<SimpleLeaderboardsEntry> FindAbove(long total, int amount) => _database.Read(
        "SELECT user, level, gold, silver, bronze, total FROM scores WHERE total > $1 ORDER BY total LIMIT $2", ReadEntry, total, amount);

    /// <summary>The scores after this player in the order of ids, to read the whole table in parts.</summary>
    public List<SimpleLeaderboardsEntry> FindAfter(string user, int amount) => _database.Read(
        "SELECT user, level, gold, silver, bronze, total FROM scores WHERE user > $1 ORDER BY user LIMIT $2", ReadEntry, user, amount);

    /// <summary>Counts the scores above this one. With 100,000 players, that takes some milliseconds.</summary>
    public int CountAbove(long total) => _database.Read("SELECT count(*) FROM scores WHERE total > $1", row => row.GetInt32(0), total).Single();

    private static SimpleLeaderboardsEntry ReadEntry(SqliteDataReader row) => new()
    {
        UserId = row.GetString(0),
        XPLevel = row.GetInt32(1),
        PrimaryScore = row.GetInt32(2),
        SecondaryScore = row.GetInt32(3),
        TertiaryScore = row.GetInt32(4),
        TotalScore = row.GetInt64(5),
    };
}
