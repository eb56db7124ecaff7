using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>What players tell about themselves.</summary>
internal sealed class ProfilesTable
{
    // Bytes. Twenty buildings for guests take half of it.
    private const int LongestInList = 1500;

    // Among so many there are enough of each level.
    private const int Latest = 500;

    private readonly Database _database;

    public ProfilesTable(Database database)
    {
        _database = database;
        database.Upgrade(
            "profiles",
            [new TableLimit("profiles", "user", Rows: 1) { LongestText = 80_000 }],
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

    /// <summary>The same for a list: who tells more than games do tells nothing there.</summary>
    public TavrinGameProfile? FindBriefly(string user) => Find(user, $"CASE WHEN octet_length(data) <= {LongestInList} THEN data ELSE '{{}}' END");

    public int? FindLevel(string user) =>
        _database.Read<int?>("SELECT level FROM profiles WHERE user = $1", row => row.GetInt32(0), user).SingleOrDefault();

    public void Set(TavrinGameProfile profile, long now) => _database.Write(
        "INSERT OR REPLACE INTO profiles VALUES ($1, $2, $3, $4, $5)",
        profile.UserId, profile.DisplayName, profile.PlayerLevel, JsonSerializer.Serialize(profile.CustomProfileData), now);

    public void SetData(string user, IReadOnlyDictionary<string, string> data) =>
        _database.Write("UPDATE profiles SET data = $2 WHERE user = $1", user, JsonSerializer.Serialize(data));

    /// <summary>Of those who were there last, the players between two levels come first, and then all others.</summary>
    public List<string> FindLatest(int minLevel, int maxLevel, int amount) => _database.Read(
        $"""
        SELECT user FROM (SELECT user, level, seen FROM profiles ORDER BY seen DESC LIMIT {Latest})
        ORDER BY level >= $1 AND level < $2 DESC, seen DESC LIMIT $3
        """,
        row => row.GetString(0), minLevel, maxLevel, amount);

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
