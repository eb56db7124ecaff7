using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>How well players have done in the events that they played last.</summary>
internal sealed class EventScoresTable
{
    private const int MostOfEach = 20;
    private const string Select = "SELECT user, level, score FROM event_scores WHERE event = $1 AND score";

    private readonly Database _database;

    public EventScoresTable(Database database)
    {
        _database = database;
        database.Upgrade(
            "event scores",
            [new Limit("event_scores", "user", Rows: MostOfEach) { Oldest = "played" }],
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
            """);
    }

    public void Set(long played, EventLeaderboardsEntry entry, DateTimeOffset now) => _database.Change(() =>
    {
        _database.Write(
            "INSERT OR REPLACE INTO event_scores VALUES ($1, $2, $3, $4, $5)",
            entry.UserId, played, entry.XPLevel, entry.EventScore, now.ToUnixTimeMilliseconds());
        _database.Write(
            "DELETE FROM event_scores WHERE user = $1 AND event NOT IN (SELECT event FROM event_scores WHERE user = $1 ORDER BY played DESC LIMIT $2)",
            entry.UserId, MostOfEach);
    });

    /// <summary>The best first.</summary>
    public List<EventLeaderboardsEntry> FindUpTo(long played, int score, int amount) =>
        _database.Read($"{Select} <= $2 ORDER BY score DESC, user LIMIT $3", ReadEntry, played, score, amount);

    /// <summary>The nearest first.</summary>
    public List<EventLeaderboardsEntry> FindAbove(long played, int score, int amount) =>
        _database.Read($"{Select} > $2 ORDER BY score, user DESC LIMIT $3", ReadEntry, played, score, amount);

    public int CountAbove(long played, int score) =>
        _database.Read("SELECT count(*) FROM event_scores WHERE event = $1 AND score > $2", row => row.GetInt32(0), played, score).Single();

    private static EventLeaderboardsEntry ReadEntry(SqliteDataReader row) => new()
    {
        UserId = row.GetString(0),
        XPLevel = row.GetInt32(1),
        EventScore = row.GetInt32(2),
    };
}
