using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;

namespace Harborside.Server;

/// <summary>The sessions of players. Only hashes of the tokens are stored, so that nobody who reads the database can use them.</summary>
internal sealed class SessionsTable(Database database)
{
    private const int TokenBytes = 32;

    // After that the player has to sign in again.
    private static readonly TimeSpan Lifetime = TimeSpan.FromDays(30);

    public (string Token, long Expires) Begin(string userId, DateTimeOffset now)
    {
        var token = Base64Url.EncodeToString(RandomNumberGenerator.GetBytes(TokenBytes));
        var expires = (now + Lifetime).ToUnixTimeSeconds();
        database.Write("INSERT INTO sessions VALUES ($1, $2, $3)", Hash(token), userId, expires);
        return (token, expires);
    }

    /// <summary>The player who is signed in with this session token; null if it is unknown or has expired.</summary>
    public string? FindUser(string token, DateTimeOffset now) => database.Read(
        "SELECT user FROM sessions WHERE token = $1 AND expires > $2", row => row.GetString(0), Hash(token), now.ToUnixTimeSeconds()).SingleOrDefault();

    /// <summary>Turns all sessions of the first account into sessions of the other one.</summary>
    public void Move(string userId, string otherId) => database.Write("UPDATE sessions SET user = $2 WHERE user = $1", userId, otherId);

    public void End(string token) => database.Write("DELETE FROM sessions WHERE token = $1", Hash(token));

    private static byte[] Hash(string token) => SHA256.HashData(Encoding.UTF8.GetBytes(token));
}
