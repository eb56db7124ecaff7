using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>The scores of all players in the leaderboard.</summary>
internal sealed class ScoresTable(Database database)
{
    public void Set(SimpleLeaderboardsEntry entry) => database.Write(
        "INSERT OR REPLACE INTO scores VALUES ($1, $2, $3, $4, $5, $6)",
        entry.UserId, entry.XPLevel, entry.PrimaryScore, entry.SecondaryScore, entry.TertiaryScore, entry.TotalScore);

    public void Delete(string user) => database.Write("DELETE FROM scores WHERE user = $1", user);

    public SimpleLeaderboardsEntry? Find(string user) => database.Read(
        "SELECT user, level, gold, silver, bronze, total FROM scores WHERE user = $1", ReadEntry, user).SingleOrDefault();

    /// <summary>The highest scores up to this one, in descending order.</summary>
    public List<SimpleLeaderboardsEntry> FindUpTo(long total, int amount) => database.Read(
        "SELECT user, level, gold, silver, bronze, total FROM scores WHERE total <= $1 ORDER BY total DESC LIMIT $2", ReadEntry, total, amount);

    /// <summary>The lowest scores above this one, in ascending order.</summary>
    public List<SimpleLeaderboardsEntry> FindAbove(long total, int amount) => database.Read(
        "SELECT user, level, gold, silver, bronze, total FROM scores WHERE total > $1 ORDER BY total LIMIT $2", ReadEntry, total, amount);

    /// <summary>Counts the scores above this one.</summary>
    public int CountAbove(long total) => database.Read("SELECT count(*) FROM scores WHERE total > $1", row => row.GetInt32(0), total).Single();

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
