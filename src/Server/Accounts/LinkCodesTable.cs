using System.Security.Cryptography;

namespace Harborside.Server;

/// <summary>The codes with which players link another device to their account. Each is valid for one device and ten minutes.</summary>
internal sealed class LinkCodesTable
{
    private const int Length = 8;

    // Without letters and digits that look alike.
    private const string Letters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";

    private static readonly TimeSpan Lifetime = TimeSpan.FromMinutes(10);

    private readonly Database _database;

    public LinkCodesTable(Database database)
    {
        _database = database;
        database.Upgrade(
            "link codes",
            [new TableLimit("link_codes", "user", Rows: 1) { ExpiryColumn = "ends" }],
            """
            CREATE TABLE link_codes (
                user TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE,
                code TEXT NOT NULL UNIQUE,
                ends INTEGER NOT NULL
            ) WITHOUT ROWID
            """,
            "CREATE INDEX link_codes_ends ON link_codes (ends)");
    }

    /// <summary>Creates a code, which replaces an older one of this player.</summary>
    public AccountLinkingCode Create(string userId, DateTimeOffset now)
    {
        var code = new AccountLinkingCode
        {
            Code = RandomNumberGenerator.GetString(Letters, Length),
            ExpirationUTCSeconds = (now + Lifetime).ToUnixTimeSeconds(),
        };
        _database.Write("INSERT OR REPLACE INTO link_codes VALUES ($1, $2, $3)", userId, code.Code, code.ExpirationUTCSeconds);
        return code;
    }

    public string? FindUser(string code, DateTimeOffset now) => _database.Read(
        "SELECT user FROM link_codes WHERE code = $1 AND ends > $2", row => row.GetString(0), code, now.ToUnixTimeSeconds()).SingleOrDefault();

    /// <summary>Deletes the code, so that it can't be used again. Returns false if another device has used it meanwhile.</summary>
    public bool TryUse(string userId, string code) =>
        _database.Write("DELETE FROM link_codes WHERE user = $1 AND code = $2", userId, code) == 1;

    public void Delete(string userId) => _database.Write("DELETE FROM link_codes WHERE user = $1", userId);
}
