using Harborside.Server;

namespace Harborside.Game.Tests.Backend;

/// <summary>Writes valid rows into any table of the server, so that tests also cover new tables.</summary>
internal sealed class TableRows
{
    public const string Mallory = "mallory", Wilma = "wilma";

    private const int PlayerCount = 6000;

    private readonly Database _database;
    private int _number;

    public TableRows(Database database)
    {
        _database = database;
        if (!database.Limits.Any(limit => limit.Table == "accounts"))
            return;
        database.Write(
            """
            WITH RECURSIVE numbers (number) AS (SELECT 1 UNION ALL SELECT number + 1 FROM numbers WHERE number < $1)
            INSERT INTO accounts (id, name, created, secret) SELECT 'p' || number, '', 0, 'p' || number FROM numbers
            """,
            PlayerCount);
        database.Write("INSERT INTO accounts (id, name, created, secret) VALUES ($1, '', 0, $1), ($2, '', 0, $2)", Mallory, Wilma);
        database.Write("INSERT INTO players (id, key, seen) VALUES (1, 'a', 0), (2, 'b', 0)");
    }

    /// <summary>Adds a row that differs from all others.</summary>
    /// <param name="player">The account that the row belongs to.</param>
    /// <param name="due">When the row expires, if the table has a column for this.</param>
    /// <param name="text">A column and its text. The other columns get generated values.</param>
    public void Add(TableLimit limit, string player, long? due = null, (string Column, string Text)? text = null)
    {
        _number++;
        var parents = _database.Read(
            "SELECT \"from\", \"table\" FROM pragma_foreign_key_list($1)", row => (Column: row.GetString(0), Table: row.GetString(1)), limit.Table)
            .ToDictionary(parent => parent.Column, parent => parent.Table);
        var columns = _database.Read("SELECT name, type FROM pragma_table_info($1)", row => (Name: row.GetString(0), Type: row.GetString(1)), limit.Table);
        _database.Write(
            $"INSERT OR REPLACE INTO {limit.Table} ({string.Join(", ", columns.Select(column => column.Name))}) "
                + $"VALUES ({string.Join(", ", columns.Select((_, index) => $"${index + 1}"))})",
            [.. columns.Select(column => column switch
            {
                var (name, _) when name == text?.Column => text.Value.Text,
                var (name, _) when name == limit.Player && parents.GetValueOrDefault(name) is "players" => player is Mallory ? 1 : 2,
                var (name, _) when name == limit.Player => player,
                var (name, _) when name == limit.ExpiryColumn => due ?? _number,
                (_, "INTEGER") => _number,
                var (name, _) when parents.ContainsKey(name) => $"p{1 + (_number % PlayerCount)}",
                _ => (object)$"{_number}",
            })]);
    }

    public int Count(TableLimit limit, string player) => _database.Read(
        $"SELECT count(*) FROM {limit.Table} WHERE {limit.Player} = $1", row => row.GetInt32(0),
        limit.Table is "readers" ? player is Mallory ? 1 : 2 : player).Single();
}
