using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>The account of a player.</summary>
/// <param name="Joined">The account to which this one was linked; null if there is none.</param>
/// <param name="IsUnranked">Whether the player is excluded from the leaderboards.</param>
/// <param name="Linked">When the account was linked; 0 if that isn't known.</param>
internal sealed record Account(
    string Id, string DisplayName, long Created, bool HasPassword, string? Joined, bool IsAdministrator, bool IsCheater, bool IsUnranked,
    long Linked);

/// <summary>The accounts, with the names, password hashes and secrets that players sign in with.</summary>
internal sealed class AccountsTable(Database database)
{
    private const string Select =
        "SELECT id, name, created, login IS NOT NULL, joined, is_administrator, is_cheater, is_unranked, linked FROM accounts";

    /// <param name="login">The name to sign in with; null for the player of an embedded server, who signs in with a secret only.</param>
    /// <returns>The id of the account.</returns>
    public string Add(string? login, string name, byte[]? salt, byte[] secret, DateTimeOffset now)
    {
        database.RequireSpaceForStrangers();
        var id = $"{Guid.NewGuid():N}";
        database.Write(
            "INSERT INTO accounts (id, name, created, login, salt, secret) VALUES ($1, $2, $3, $4, $5, $6)",
            id, name, now.ToUnixTimeSeconds(), login == null ? null : Normalize(login), salt, secret);
        return id;
    }

    public Account? Find(string id) => database.Read($"{Select} WHERE id = $1", Read, id).SingleOrDefault();

    public Account? FindByLogin(string login) => database.Read($"{Select} WHERE login = $1", Read, Normalize(login)).SingleOrDefault();

    /// <summary>The oldest account with this display name.</summary>
    public Account? FindByName(string name) => database.Read($"{Select} WHERE name = $1 ORDER BY created LIMIT 1", Read, name).SingleOrDefault();

    public Account? FindBySecret(byte[] secret) => database.Read($"{Select} WHERE secret = $1 AND login IS NULL", Read, secret).SingleOrDefault();

    /// <summary>The accounts that were linked to this one.</summary>
    public List<Account> FindLinked(string id) => database.Read($"{Select} WHERE joined = $1 ORDER BY created, id", Read, id);

    // Checks the password after the query, because it takes long, and all other requests would wait for it.
    public bool HasPassword(string id, string password) => database.Read(
        "SELECT salt, secret FROM accounts WHERE id = $1", row => (Salt: row.GetFieldValue<byte[]>(0), Hash: row.GetFieldValue<byte[]>(1)), id)
        .Any(secret => Passwords.IsRight(password, secret.Salt, secret.Hash));

    /// <summary>Links the first account, and all that were linked to it, to the other one: from now on, their logins sign in to that one.</summary>
    public void Join(string id, string other, DateTimeOffset now) =>
        database.Write("UPDATE accounts SET joined = $2, linked = $3 WHERE id = $1 OR joined = $1", id, other, now.ToUnixTimeSeconds());

    public void SetAdministrator(string id, bool value) => database.Write("UPDATE accounts SET is_administrator = $2 WHERE id = $1", id, value);

    public void SetCheater(string id, bool value) => database.Write("UPDATE accounts SET is_cheater = $2 WHERE id = $1", id, value);

    public void SetUnranked(string id, bool value) => database.Write("UPDATE accounts SET is_unranked = $2 WHERE id = $1", id, value);

    /// <summary>Deletes an account, with those that were linked to it and all data of the player.</summary>
    public void Delete(string id) => database.Write("DELETE FROM accounts WHERE id = $1", id);

    // Two names are the same if they differ only in case or in the encoding of accents and spaces, which depends on the computer.
    private static string Normalize(string login) => login.Normalize(System.Text.NormalizationForm.FormKC).ToUpperInvariant();

    private static Account Read(SqliteDataReader row) => new(
        row.GetString(0), row.GetString(1), row.GetInt64(2), row.GetBoolean(3), row.IsDBNull(4) ? null : row.GetString(4), row.GetBoolean(5),
        row.GetBoolean(6), row.GetBoolean(7), row.GetInt64(8));
}
