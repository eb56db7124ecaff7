namespace Harborside.Server;

/// <summary>Where players want to get the newsletter. Whoever runs the server reads them with any SQLite program, and writes.</summary>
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
