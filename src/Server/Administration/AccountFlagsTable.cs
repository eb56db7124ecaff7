using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <param name="Joined">The account to which this one was linked; null if there is none.</param>
internal sealed record AccountRecord(
    string Id, string Name, long Created, bool HasPassword, string? Joined, bool IsAdministrator, bool IsCheater, bool IsUnranked);

/// <summary>Which accounts are administrators, are marked as cheaters, or are excluded from leaderboards.</summary>
internal sealed class AccountFlagsTable
{
    private const string Select =
        """
        SELECT accounts.id, name, created, login IS NOT NULL, joined, coalesce(is_administrator, 0), coalesce(is_cheater, 0),
            coalesce(is_unranked, 0)
        FROM accounts LEFT JOIN members ON members.id = accounts.id
        """;

    private readonly Database _database;

    public AccountFlagsTable(Database database)
    {
        _database = database;
        database.Upgrade(
            "members",
            [new TableLimit("members", "id", Rows: 1)],
            """
            CREATE TABLE members (
                id TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE,
                is_administrator INTEGER NOT NULL DEFAULT 0,
                is_cheater INTEGER NOT NULL DEFAULT 0
            ) WITHOUT ROWID
            """,
            "ALTER TABLE members ADD COLUMN is_unranked INTEGER NOT NULL DEFAULT 0");
    }

    public AccountRecord? Find(string id) => _database.Read($"{Select} WHERE accounts.id = $1", Read, id).SingleOrDefault();

    public AccountRecord? FindByLogin(string login) => _database.Read($"{Select} WHERE login = $1", Read, login).SingleOrDefault();

    /// <summary>The oldest account with this display name, because several can have the same.</summary>
    public AccountRecord? FindByName(string name) => _database.Read($"{Select} WHERE name = $1 ORDER BY created LIMIT 1", Read, name).SingleOrDefault();

    /// <summary>An account and all that were linked to it.</summary>
    public List<AccountRecord> FindJoined(string id) =>
        _database.Read($"{Select} WHERE accounts.id = $1 OR joined = $1 ORDER BY created, accounts.id", Read, id);

    public void SetAdministrator(string id, bool value) => Set(id, "is_administrator", value);

    public void SetCheater(string id, bool value) => Set(id, "is_cheater", value);

    /// <summary>Sets whether the account is excluded from leaderboards.</summary>
    public void SetUnranked(string id, bool value) => Set(id, "is_unranked", value);

    private void Set(string id, string column, bool value) =>
        _database.Write($"INSERT INTO members (id, {column}) VALUES ($1, $2) ON CONFLICT (id) DO UPDATE SET {column} = $2", id, value);

    private static AccountRecord Read(SqliteDataReader row) => new(
        row.GetString(0), row.GetString(1), row.GetInt64(2), row.GetBoolean(3), row.IsDBNull(4) ? null : row.GetString(4), row.GetBoolean(5),
        row.GetBoolean(6), row.GetBoolean(7));
}
