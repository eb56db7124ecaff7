using System.Diagnostics.CodeAnalysis;
using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>
/// The account of a player. Tables of other services refer to it with "REFERENCES accounts ON DELETE CASCADE", so that their rows are
/// deleted with it. When it is linked to another account, triggers on "joined" move these rows to that account, or delete them.
/// </summary>
internal sealed record Account(string Id, string DisplayName, long Created);

/// <summary>The accounts, with the names, password hashes and secrets that players sign in with.</summary>
internal sealed class AccountsTable
{
    private const int MaxJoined = 100;

    // Accounts of players that can be linked to one, without the logins of devices. Few players have more than two, but the rows that linked accounts have
    // brought along can make one request as slow as those of many players.
    private const int MaxJoinedPlayers = 20;

    private readonly Database _database;

    public AccountsTable(Database database)
    {
        _database = database;
        database.Upgrade(
            "accounts",

            // Limits how many accounts can be linked to one. A new login of a device replaces the one that was used longest ago. New accounts
            // are limited for each network, by UploadQuotaTable.
            [new TableLimit("accounts", "joined", Rows: MaxJoined) { EvictionOrder = "used" }],
            """
            CREATE TABLE accounts (
                id TEXT PRIMARY KEY,
                name TEXT NOT NULL,
                created INTEGER NOT NULL,
                login TEXT UNIQUE COLLATE NOCASE,
                salt BLOB,
                secret BLOB NOT NULL,
                -- The account to which this one was linked.
                joined TEXT REFERENCES accounts ON DELETE CASCADE
            ) WITHOUT ROWID;
            CREATE UNIQUE INDEX accounts_secret ON accounts (secret) WHERE login IS NULL;
            CREATE INDEX accounts_joined ON accounts (joined);
            """,
            "CREATE INDEX accounts_name ON accounts (name, created)",
            """
            -- The login as AccountName.GetKey compares it. Older accounts may share one.
            ALTER TABLE accounts ADD COLUMN login_key TEXT;
            CREATE INDEX accounts_login_key ON accounts (login_key);
            """,
            """
            -- When a device last signed in with the login that it got for a link code. NULL for all other accounts.
            ALTER TABLE accounts ADD COLUMN used INTEGER;
            UPDATE accounts SET used = created WHERE login IS NOT NULL AND name = '';
            """,

            // Contained the networks from which players had signed in.
            "DROP TABLE IF EXISTS regions");
        AddMissingKeys();
    }

    /// <param name="login">The name to sign in with; null for the player of an embedded server, who signs in with a secret only.</param>
    public Account Add(string? login, string name, byte[]? salt, byte[] secret, long now)
    {
        var account = new Account($"{Guid.NewGuid():N}", name, now);
        _database.Write(
            "INSERT INTO accounts (id, name, created, login, login_key, salt, secret) VALUES ($1, $2, $3, $4, $5, $6, $7)",
            account.Id, name, now, login, login == null ? null : AccountName.GetKey(login), salt, secret);
        return account;
    }

    public Account? Find(string id) =>
        _database.Read("SELECT id, name, created FROM accounts WHERE id = $1", ReadAccount, id).SingleOrDefault();

    public string? FindPlayer(string id) =>
        _database.Read("SELECT coalesce(joined, id) FROM accounts WHERE id = $1", row => row.GetString(0), id).SingleOrDefault();

    public List<string> FindLinked(string id) => _database.Read("SELECT id FROM accounts WHERE joined = $1", row => row.GetString(0), id);

    /// <summary>Finds the account with exactly this login or, if there is none, the oldest one whose login has the same key.</summary>
    public bool TryFindPassword(string login, [NotNullWhen(true)] out string? id, out byte[] salt, out byte[] secret)
    {
        (id, salt, secret) = _database.Read(
            "SELECT coalesce(joined, id), salt, secret FROM accounts WHERE login_key = $1 ORDER BY login = $2 DESC, created LIMIT 1",
            row => (row.GetString(0), row.GetFieldValue<byte[]>(1), row.GetFieldValue<byte[]>(2)),
            AccountName.GetKey(login), login).SingleOrDefault();
        return id != null;
    }

    public Account? FindBySecret(byte[] secret) => _database.Read(
        """
        SELECT player.id, player.name, player.created FROM accounts
        JOIN accounts player ON player.id = coalesce(accounts.joined, accounts.id)
        WHERE accounts.secret = $1 AND accounts.login IS NULL
        """,
        ReadAccount,
        secret).SingleOrDefault();

    /// <summary>
    /// Whether the first account, with all that were linked to it, can be linked to the other one. Logins of devices don't count, because new
    /// ones replace them.
    /// </summary>
    public bool CanJoin(string id, string other) => _database.Read(
        "SELECT count(*) FROM accounts WHERE (id = $1 OR joined = $1 OR joined = $2) AND used IS NULL", row => row.GetInt32(0), id, other).Single()
        <= MaxJoinedPlayers;

    /// <summary>Links the first account, and all that were linked to it, to the other one: from now on, their logins sign in to that one.</summary>
    public void Join(string id, string other) => _database.Write("UPDATE accounts SET joined = $2 WHERE id = $1 OR joined = $1", id, other);

    /// <summary>Remembers when a device has used the login that it got for a link code. Does nothing for the names of players.</summary>
    public void SetUsed(string login, DateTimeOffset now) =>
        _database.Write("UPDATE accounts SET used = $2 WHERE login = $1 AND name = ''", login, now.ToUnixTimeSeconds());

    /// <summary>
    /// Deletes an account, and those that were linked to it. Together they can have ten thousands of rows in other tables. Nobody else can write during a
    /// deletion, so each transaction deletes only a few accounts.
    /// </summary>
    public void Delete(string id)
    {
        // Some logins stay until the end, above all those that devices have used last. So these devices can repeat the request if the server crashes meanwhile.
        while (_database.Write("DELETE FROM accounts WHERE id IN (SELECT id FROM accounts WHERE joined = $1 AND used IS NULL LIMIT 5 OFFSET 5)", id) > 0)
        {
        }
        while (_database.Write(
            "DELETE FROM accounts WHERE id IN (SELECT id FROM accounts WHERE joined = $1 AND used IS NOT NULL ORDER BY used DESC LIMIT 10 OFFSET 10)", id) > 0)
        {
        }
        _database.Write("DELETE FROM accounts WHERE id = $1", id);
    }

    // Sets login_key for accounts that are older than this column. SQLite can't compute it.
    private void AddMissingKeys() => _database.Change(() =>
    {
        foreach (var (id, login) in _database.Read(
            "SELECT id, login FROM accounts WHERE login_key IS NULL AND login IS NOT NULL", row => (row.GetString(0), row.GetString(1))))
        {
            _database.Write("UPDATE accounts SET login_key = $2 WHERE id = $1", id, AccountName.GetKey(login));
        }
    });

    private static Account ReadAccount(SqliteDataReader row) => new(row.GetString(0), row.GetString(1), row.GetInt64(2));
}
