using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>The level of each player, and the data that the game shows to others.</summary>
internal sealed class ProfilesTable(Database database)
{
    /// <summary>The profile of a player; null if there is no such account. New players have an empty one.</summary>
    public TavrinGameProfile? Find(string user) => database.Read(
        "SELECT id, name, coalesce(level, 1), coalesce(data, '{}') FROM accounts LEFT JOIN profiles ON user = id WHERE id = $1", ReadProfile, user)
        .SingleOrDefault();

    public void Set(string user, int level, IReadOnlyDictionary<string, string> data, DateTimeOffset now) => database.Write(
        "INSERT OR REPLACE INTO profiles VALUES ($1, $2, $3, $4)", user, level, JsonSerializer.Serialize(data), now.ToUnixTimeSeconds());

    public void SetData(string user, IReadOnlyDictionary<string, string> data) =>
        database.Write("UPDATE profiles SET data = $2 WHERE user = $1", user, JsonSerializer.Serialize(data));

    /// <summary>
    /// The players who were active last. Those from the minimum up to, but not including, the maximum level come first. Neighbours, who are never active,
    /// are only found at these levels.
    /// </summary>
    public List<string> FindLatest(int minLevel, int maxLevel, int amount) => database.Read(
        "SELECT user FROM profiles WHERE seen > 0 OR (level >= $1 AND level < $2) ORDER BY level >= $1 AND level < $2 DESC, seen DESC LIMIT $3",
        row => row.GetString(0), minLevel, maxLevel, amount);

    private static TavrinGameProfile ReadProfile(SqliteDataReader row) => new()
    {
        UserId = row.GetString(0),
        DisplayName = row.GetString(1),
        PlayerLevel = row.GetInt32(2),
        CustomProfileData = JsonSerializer.Deserialize<Dictionary<string, string>>(row.GetString(3))!,
    };
}
