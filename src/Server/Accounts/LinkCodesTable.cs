namespace Harborside.Server;

/// <summary>The codes with which players link another device to their account. Each is valid for one device and ten minutes.</summary>
internal sealed class LinkCodesTable(Database database)
{
    private const int Length = 8;

    private static readonly TimeSpan Lifetime = TimeSpan.FromMinutes(10);

    /// <summary>Creates a code, which replaces an older one of this player.</summary>
    public AccountLinkingCode Create(string userId, DateTimeOffset now)
    {
        var code = new AccountLinkingCode
        {
            Code = ReadableCode.Create(Length),
            ExpirationUTCSeconds = (now + Lifetime).ToUnixTimeSeconds(),
        };
        database.Write("INSERT OR REPLACE INTO link_codes VALUES ($1, $2, $3)", userId, code.Code, code.ExpirationUTCSeconds);
        return code;
    }

    public string? FindUser(string code, DateTimeOffset now) => database.Read(
        "SELECT user FROM link_codes WHERE code = $1 AND expires > $2", row => row.GetString(0), code, now.ToUnixTimeSeconds()).SingleOrDefault();

    /// <summary>Deletes the code of this player, so that nobody can use it any more.</summary>
    public void Delete(string userId) => database.Write("DELETE FROM link_codes WHERE user = $1", userId);
}
