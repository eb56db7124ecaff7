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
            "CREATE TABLE readers (player INTEGER PRIMARY KEY REFERENCES players ON DELETE CASCADE, email TEXT NOT NULL)");
    }

    public void Set(long player, string email) => _database.Write("INSERT OR REPLACE INTO readers VALUES ($1, $2)", player, email);
}
