using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Harborside.Server;

internal sealed class ProfilesTable
{
    // Twice as much as the longest data of the game, which lists twenty buildings for visitors.
    private const int MaxBytesInList = 1500;

    // FindLatest searches only these players. That is enough to find some of each level.
    private const int LatestCount = 500;

    private readonly Database _database;

    public ProfilesTable(Database database)
    {
        _database = database;
        database.Upgrade(
            "profiles",
            [new TableLimit("profiles", "user", Rows: 1) { MaxTextBytes = 80_000 }],
            """
            CREATE TABLE profiles (
                user TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE,
                name TEXT NOT NULL,
                level INTEGER NOT NULL,
                data TEXT NOT NULL,
                seen INTEGER NOT NULL
            ) WITHOUT ROWID;
            CREATE INDEX profiles_level ON profiles (level, seen);
            """,
            """
            CREATE TRIGGER profiles_joined AFTER UPDATE OF joined ON accounts BEGIN DELETE FROM profiles WHERE user = NEW.id; END;
            """,
            "CREATE INDEX profiles_seen ON profiles (seen);",
            "DROP INDEX profiles_level; DROP INDEX profiles_seen; CREATE INDEX profiles_latest ON profiles (seen, level);");
    }

    public TavrinGameProfile? Find(string user) => Find(user, "data");

    /// <summary>Finds a profile for a list. Its data is left out if it is longer than games make it, so that it can't fill the response.</summary>
    public TavrinGameProfile? FindForList(string user) => Find(user, $"CASE WHEN octet_length(data) <= {MaxBytesInList} THEN data ELSE '{{}}' END");

    public int? FindLevel(string user) =>
        _database.Read<int?>("SELECT level FROM profiles WHERE user = $1", row => row.GetInt32(0), user).SingleOrDefault();

    /// <param name="activeTime">When the player was active, in Unix seconds; null to keep the time that is stored.</param>
    public void Set(TavrinGameProfile profile, long? activeTime) => _database.Write(
        "INSERT OR REPLACE INTO profiles VALUES ($1, $2, $3, $4, coalesce($5, (SELECT seen FROM profiles WHERE user = $1), 0))",
        profile.UserId, profile.DisplayName, profile.PlayerLevel, JsonSerializer.Serialize(profile.CustomProfileData), activeTime);

    public void SetData(string user, IReadOnlyDictionary<string, string> data) =>
        _database.Write("UPDATE profiles SET data = $2 WHERE user = $1", user, JsonSerializer.Serialize(data));

    /// <summary>The players who were active last. Those from the minimum up to, but not including, the maximum level come first.</summary>
    public List<string> FindLatest(int minLevel, int maxLevel, int amount, DateTimeOffset now) => _database.Read(

        // Times in the future were written while the server's clock was ahead. Players who never came back would stay the latest for as long.
        $"""
        SELECT user FROM (SELECT user, level, seen FROM profiles WHERE seen <= $4 ORDER BY seen DESC LIMIT {LatestCount})
        ORDER BY level >= $1 AND level < $2 DESC, seen DESC LIMIT $3
        """,
        row => row.GetString(0), minLevel, maxLevel, amount, now.ToUnixTimeSeconds());

    private TavrinGameProfile? Find(string user, string data) =>
        _database.Read($"SELECT user, name, level, {data} FROM profiles WHERE user = $1", ReadProfile, user).SingleOrDefault();

    private static TavrinGameProfile ReadProfile(SqliteDataReader row) => new()
    {
        UserId = row.GetString(0),
        DisplayName = row.GetString(1),
        PlayerLevel = row.GetInt32(2),
        CustomProfileData = JsonSerializer.Deserialize<Dictionary<string, string>>(row.GetString(3))!,
    };
}
