namespace Harborside.Server;

/// <summary>The email addresses of players who want the newsletter. The administrator reads them with an SQLite program.</summary>
internal sealed class NewsletterTable
{
    private readonly Database _database;

    public NewsletterTable(Database database)
    {
        _database = database;
        database.Upgrade(
            "readers", [new TableLimit("readers", "player", Rows: 1)],
            "CREATE TABLE readers (player INTEGER PRIMARY KEY REFERENCES players ON DELETE CASCADE, email TEXT NOT NULL)",
            """
            -- With the account, the server deletes the addresses that its player has entered on any computer. NULL if the player wasn't signed in.
            ALTER TABLE readers ADD COLUMN account TEXT REFERENCES accounts ON DELETE CASCADE;
            CREATE INDEX readers_account ON readers (account);
            """);
    }

    /// <param name="player">The id of the player on this computer.</param>
    /// <param name="account">The account that is signed in there; empty if there is none.</param>
    public void Set(long player, string email, string account) => _database.Write(
        "INSERT OR REPLACE INTO readers (player, email, account) VALUES ($1, $2, (SELECT id FROM accounts WHERE id = $3))", player, email, account);

    /// <summary>Remembers the account of a player who has signed in after entering the address.</summary>
    public void SetAccount(long player, string account)
    {
        if (account != "" && _database.Read("SELECT 1 FROM readers WHERE player = $1 AND account IS NULL", _ => true, player).Count > 0)
            _database.Write("UPDATE readers SET account = (SELECT id FROM accounts WHERE id = $2) WHERE player = $1", player, account);
    }
}
