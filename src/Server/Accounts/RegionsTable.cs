namespace Harborside.Server;

/// <summary>From where each player has signed in: <see cref="Caller.Region"/> and <see cref="Caller.AddressHash"/>, which don't reveal the address.</summary>
internal sealed class RegionsTable
{
    private static readonly TimeSpan Lifetime = TimeSpan.FromDays(90);

    private readonly Database _database;

    public RegionsTable(Database database)
    {
        _database = database;
        database.Upgrade(
            "regions",
            [new TableLimit("regions", "user", Rows: 200) { EvictionOrder = "seen", ExpiryColumn = "seen", Lifetime = Lifetime }],
            """
            CREATE TABLE regions (
                user TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
                region TEXT NOT NULL,
                seen INTEGER NOT NULL,
                PRIMARY KEY (user, region)
            ) WITHOUT ROWID
            """,
            "CREATE INDEX regions_seen ON regions (seen)");
    }

    public bool Knows(string user, string region, DateTimeOffset now) => _database.Read(
        "SELECT 1 FROM regions WHERE user = $1 AND region = $2 AND seen > $3", _ => true, user, region, (now - Lifetime).ToUnixTimeSeconds()).Count > 0;

    public void Add(string user, string region, DateTimeOffset now) =>
        _database.Write("INSERT OR REPLACE INTO regions VALUES ($1, $2, $3)", user, region, now.ToUnixTimeSeconds());
}
