using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;

namespace Harborside.Server;

/// <summary>The sessions of players. Only hashes of the tokens are stored, so that nobody who reads the database can use them.</summary>
internal sealed class SessionsTable
{
    private const int TokenBytes = 32;

    /// <summary>How long a session lasts. After that the player has to sign in again.</summary>
    public static readonly TimeSpan Lifetime = TimeSpan.FromDays(30);

    private readonly Database _database;

    public SessionsTable(Database database)
    {
        _database = database;
        database.Upgrade(
            "sessions",
            [
                // New sessions replace the oldest ones, but never the one with which the town is played.
                new TableLimit("sessions", "user", Rows: 50)
                {
                    EvictionOrder = "CASE WHEN token IS NOT (SELECT token FROM playing WHERE user = NEW.user) THEN ends END", ExpiryColumn = "ends",
                },
                new TableLimit("playing", "user", Rows: 1),
            ],
            """
            CREATE TABLE sessions (
                token BLOB PRIMARY KEY,
                user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
                ends INTEGER NOT NULL
            ) WITHOUT ROWID;
            CREATE INDEX sessions_user ON sessions (user);
            """,
            """
            CREATE INDEX sessions_ends ON sessions (ends);
            -- The session with which each player plays the town.
            CREATE TABLE playing (user TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE, token BLOB NOT NULL) WITHOUT ROWID;
            """);
    }

    public (string Token, long Ends) Begin(string userId, DateTimeOffset now)
    {
        var token = Base64Url.EncodeToString(RandomNumberGenerator.GetBytes(TokenBytes));
        var ends = (now + Lifetime).ToUnixTimeSeconds();
        _database.Write("INSERT INTO sessions VALUES ($1, $2, $3)", Hash(token), userId, ends);
        return (token, ends);
    }

    public string? FindUser(string token, DateTimeOffset now) => _database.Read(
        "SELECT user FROM sessions WHERE token = $1 AND ends > $2", row => row.GetString(0), Hash(token), now.ToUnixTimeSeconds()).SingleOrDefault();

    /// <summary>Remembers that the player plays the town with this session, so that new sessions don't replace it.</summary>
    public void Protect(string userId, string token) => _database.Write("INSERT OR REPLACE INTO playing VALUES ($1, $2)", userId, Hash(token));

    /// <summary>Turns all sessions of the first account into sessions of the other one.</summary>
    public void Move(string userId, string otherId) => _database.Write("UPDATE sessions SET user = $2 WHERE user = $1", userId, otherId);

    public void End(string token) => _database.Write("DELETE FROM sessions WHERE token = $1", Hash(token));

    private static byte[] Hash(string token) => SHA256.HashData(Encoding.UTF8.GetBytes(token));
}
