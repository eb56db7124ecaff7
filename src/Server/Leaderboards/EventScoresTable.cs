using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>The scores of each player in the last 20 events that they have played.</summary>
internal sealed class EventScoresTable
{
    private const string Select = "SELECT user, level, score FROM event_scores WHERE event = $1 AND score";

    private readonly Database _database;

    public EventScoresTable(Database database)
    {
        _database = database;
        database.Upgrade(
            "event scores",
            [new TableLimit("event_scores", "user", Rows: 20) { EvictionOrder = "played" }],
            """
            CREATE TABLE event_scores (
                user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
                event INTEGER NOT NULL,
                level INTEGER NOT NULL,
                score INTEGER NOT NULL,
                played INTEGER NOT NULL,
                PRIMARY KEY (user, event)
            ) WITHOUT ROWID;
            CREATE INDEX event_scores_score ON event_scores (event, score);
            CREATE TRIGGER event_scores_joined AFTER UPDATE OF joined ON accounts BEGIN DELETE FROM event_scores WHERE user = NEW.id; END;
            """,
            "-- Created a table with counts, which the next step deletes.",
            """
            DROP TRIGGER IF EXISTS event_scores_ladder_added;
            DROP TRIGGER IF EXISTS event_scores_ladder_moved;
            DROP TRIGGER IF EXISTS event_scores_ladder_removed;
            DROP TABLE IF EXISTS event_scores_ladder;
            """);
    }

    public void Set(long eventId, EventLeaderboardsEntry entry, DateTimeOffset now) => _database.Write(
        "INSERT OR REPLACE INTO event_scores VALUES ($1, $2, $3, $4, $5)",
        entry.UserId, eventId, entry.XPLevel, entry.EventScore, now.ToUnixTimeMilliseconds());

    public void Delete(string user) => _database.Write("DELETE FROM event_scores WHERE user = $1", user);

    /// <summary>The highest scores up to this one, in descending order.</summary>
    public List<EventLeaderboardsEntry> FindUpTo(long eventId, int score, int amount) =>
        _database.Read($"{Select} <= $2 ORDER BY score DESC, user DESC LIMIT $3", ReadEntry, eventId, score, amount);

    /// <summary>The lowest scores above this one, in ascending order.</summary>
    public List<EventLeaderboardsEntry> FindAbove(long eventId, int score, int amount) =>
        _database.Read($"{Select} > $2 ORDER BY score, user LIMIT $3", ReadEntry, eventId, score, amount);

    /// <summary>Counts the scores above this one.</summary>
    public int CountAbove(long eventId, int score) => _database.Read(
        "SELECT count(*) FROM event_scores WHERE event = $1 AND score > $2", row => row.GetInt32(0), eventId, score).Single();

    private static EventLeaderboardsEntry ReadEntry(SqliteDataReader row) => new()
    {
        UserId = row.GetString(0),
        XPLevel = row.GetInt32(1),
        EventScore = row.GetInt32(2),
    };
}
