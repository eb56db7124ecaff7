using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>The scores of players in the events of the last months.</summary>
internal sealed class EventScoresTable(Database database)
{
    private const string Select = "SELECT user, level, score FROM event_scores WHERE event = $1 AND score";

    // Longer than any event.
    private static readonly TimeSpan Lifetime = TimeSpan.FromDays(90);

    /// <summary>Counts the events in which a player has a score.</summary>
    public int CountEvents(string user) => database.Read("SELECT count(*) FROM event_scores WHERE user = $1", row => row.GetInt32(0), user).Single();

    public void Set(long eventId, EventLeaderboardsEntry entry, DateTimeOffset now) => database.Write(
        "INSERT OR REPLACE INTO event_scores VALUES ($1, $2, $3, $4, $5)",
        entry.UserId, eventId, entry.XPLevel, entry.EventScore, (now + Lifetime).ToUnixTimeSeconds());

    public void Delete(string user) => database.Write("DELETE FROM event_scores WHERE user = $1", user);

    /// <summary>The highest scores up to this one, in descending order.</summary>
    public List<EventLeaderboardsEntry> FindUpTo(long eventId, int score, int amount) =>
        database.Read($"{Select} <= $2 ORDER BY score DESC, user DESC LIMIT $3", ReadEntry, eventId, score, amount);

    /// <summary>The lowest scores above this one, in ascending order.</summary>
    public List<EventLeaderboardsEntry> FindAbove(long eventId, int score, int amount) =>
        database.Read($"{Select} > $2 ORDER BY score, user LIMIT $3", ReadEntry, eventId, score, amount);

    /// <summary>Counts the scores above this one.</summary>
    public int CountAbove(long eventId, int score) => database.Read(
        "SELECT count(*) FROM event_scores WHERE event = $1 AND score > $2", row => row.GetInt32(0), eventId, score).Single();

    private static EventLeaderboardsEntry ReadEntry(SqliteDataReader row) => new()
    {
        UserId = row.GetString(0),
        XPLevel = row.GetInt32(1),
        EventScore = row.GetInt32(2),
    };
}
