namespace Harborside.Server;

/// <summary>The email addresses of players who want the newsletter. The server's operator reads them with an SQLite program.</summary>
internal sealed class NewsletterTable(Database database)
{
    /// <param name="player">The id of the player on this computer.</param>
    /// <param name="account">The account that is signed in there; empty if there is none.</param>
    public void Set(long player, string email, string account) => database.Write(
        "INSERT OR REPLACE INTO readers (player, email, account) VALUES ($1, $2, (SELECT id FROM accounts WHERE id = $3))", player, email, account);

    /// <summary>Remembers the account of a player who has signed in after entering the address, so that the address is deleted with the account.</summary>
    public void SetAccount(long player, string account) =>
        database.Write("UPDATE readers SET account = (SELECT id FROM accounts WHERE id = $2) WHERE player = $1 AND account IS NULL", player, account);
}
