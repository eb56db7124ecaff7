using System.Security.Cryptography;
using System.Text;

namespace Harborside.Server;

/// <summary>The ids by which support and the older game API identify players, including those who never signed in.</summary>
internal sealed class PlayerIdsTable
{
    private const int KeyLength = 10;

    // Without letters and digits that look alike, because players read their key out to support.
    private const string KeyLetters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";

    private readonly Database _database;

    public PlayerIdsTable(Database database)
    {
        _database = database;
        database.Upgrade(
            "players", [TableLimit.LimitedElsewhere("players")],
            "CREATE TABLE players (id INTEGER PRIMARY KEY AUTOINCREMENT, key BLOB NOT NULL, seen INTEGER NOT NULL)");
    }

    public (long Id, string Key) Add(DateTimeOffset now)
    {
        var key = RandomNumberGenerator.GetString(KeyLetters, KeyLength);
        var id = _database.Change(() => _database.Read(
            "INSERT INTO players (key, seen) VALUES ($1, $2) RETURNING id", row => row.GetInt64(0), Hash(key), now.ToUnixTimeSeconds()).Single());
        return (id, key);
    }

    public bool Exists(long id, string key) => _database.Read("SELECT 1 FROM players WHERE id = $1 AND key = $2", _ => true, id, Hash(key)).Count > 0;

    public void Delete(long id, string key) => _database.Write("DELETE FROM players WHERE id = $1 AND key = $2", id, Hash(key));

    private static byte[] Hash(string key) => SHA256.HashData(Encoding.UTF8.GetBytes(key));
}
