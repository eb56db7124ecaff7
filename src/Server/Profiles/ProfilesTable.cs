using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>What players tell about themselves.</summary>
internal sealed class ProfilesTable
{
    private readonly Database _database;

    public ProfilesTable(Database database)
    {
        _database = database;
        database.Upgrade(
            "profiles",
            [new Limit("profiles", "user", Rows: 1) { LongestText = 80_000 }],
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
            "CREATE INDEX profiles_seen ON profiles (seen);");
    }

    public TavrinGameProfile? Find(string user) =>
        _database.Read("SELECT user, name, level, data FROM profiles WHERE user = $1", ReadProfile, user).SingleOrDefault();

    public void Set(TavrinGameProfile profile, long now) => _database.Write(
        "INSERT OR REPLACE INTO profiles VALUES ($1, $2, $3, $4, $5)",
        profile.UserId, profile.DisplayName, profile.PlayerLevel, JsonSerializer.Serialize(profile.CustomProfileData), now);

    public void SetData(string user, IReadOnlyDictionary<string, string> data) =>
        _database.Write("UPDATE profiles SET data = $2 WHERE user = $1", user, JsonSerializer.Serialize(data));

    /// <summary>Those who were there last come first.</summary>
    public List<string> FindUsers(int minLevel, int maxLevel, int amount) => _database.Read(
        "SELECT user FROM profiles WHERE level >= $1 AND level < $2 ORDER BY seen DESC LIMIT $3", row => row.GetString(0), minLevel, maxLevel, amount);

    /// <summary>Those who were there last, however far they are.</summary>
    public List<string> FindLatest(int amount) =>
        _database.Read("SELECT user FROM profiles ORDER BY seen DESC LIMIT $1", row => row.GetString(0), amount);

    private static TavrinGameProfile ReadProfile(SqliteDataReader row) => new()
    {
        UserId = row.GetString(0),
        DisplayName = row.GetString(1),
        PlayerLevel = row.GetInt32(2),
        CustomProfileData = JsonSerializer.Deserialize<Dictionary<string, string>>(row.GetString(3))!,
    };
}
