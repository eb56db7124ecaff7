using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>
/// Limits how much one player can store in a table. Each table needs a limit. Triggers in the database enforce it: they refuse changes that
/// exceed it.
/// </summary>
/// <param name="Player">
/// The column with the id of the player. It needs an index, and can't be a generated column, because SQLite doesn't count those by the index
/// alone. Null for a table with a limit <see cref="LimitedElsewhere"/>.
/// </param>
public sealed record TableLimit(string Table, string? Player, int Rows)
{
    /// <summary>The prefix of the names of all triggers that enforce limits.</summary>
    internal const string Prefix = "limit_";

    private const int RaisedByTrigger = 1811;

    /// <summary>The maximum size of each text, in bytes. The default fits the longest ordinary field of a request in any script.</summary>
    public int MaxTextBytes { get; init; } = 600;

    /// <summary>The maximum size of each BLOB, in bytes.</summary>
    public int MaxBlobBytes { get; init; } = 600;

    /// <summary>
    /// An SQL expression. If a player has too many rows, those with its lowest values are deleted. Rows for which it is NULL are never
    /// deleted. Without this expression, new rows are refused instead.
    /// </summary>
    public string? EvictionOrder { get; init; }

    /// <summary>
    /// Whether the limit is also checked for each row that moves to another player. That counts all of the player's rows each time, so where
    /// there can be thousands, the statement that moves them has to keep the limit itself.
    /// </summary>
    public bool IsCheckedForMoves { get; init; } = true;

    /// <summary>
    /// The column with the time when a row expires, in Unix seconds. It needs an index, unless rows are added in the order of that time.
    /// <see cref="Expiry"/> deletes expired rows, but only after a day or more, so queries must ignore them.
    /// </summary>
    public string? ExpiryColumn { get; init; }

    /// <summary>How long after the time in <see cref="ExpiryColumn"/> a row expires.</summary>
    public TimeSpan Lifetime { get; init; }

    /// <summary>
    /// For tables whose rows belong to no account. Other code limits them: where rows are added, for each network, or in the table from
    /// which they are derived.
    /// </summary>
    public static TableLimit LimitedElsewhere(string table) => new(table, Player: null, Rows: 0);

    /// <summary>Whether a change failed because it would have exceeded a limit.</summary>
    internal static bool IsExceeded(SqliteException exception) => exception.SqliteExtendedErrorCode == RaisedByTrigger;

    /// <summary>The triggers that enforce this limit, as SQL.</summary>
    internal IEnumerable<string> CreateTriggers(IReadOnlyList<Column> columns)
    {
        var texts = columns.Where(column => column.Type is "TEXT" or "BLOB").ToList();
        if (texts.Count > 0)
        {
            yield return CreateTrigger("added_texts", "BEFORE INSERT", $"WHEN {string.Join(" OR ", texts.Select(IsTooLong))}", Refuse("1"));

            // Checks only columns that change, because texts that are older than the limit can be longer.
            yield return CreateTrigger(
                "changed_texts", $"BEFORE UPDATE OF {string.Join(", ", texts.Select(text => text.Name))}",
                $"WHEN {string.Join(" OR ", texts.Select(text => $"(NEW.{text.Name} IS NOT OLD.{text.Name} AND {IsTooLong(text)})"))}", Refuse("1"));
        }
        if (Player == null)
            yield break;
        var count = $"(SELECT count(*) FROM {Table} WHERE {Player} = NEW.{Player})";
        var body = MakeRoom(count, [.. columns.Where(column => column.IsKey).Select(column => column.Name)]) + Refuse($"{count} > {Rows}");
        yield return CreateTrigger("added", "AFTER INSERT", $"WHEN {count} > {Rows}", body);
        if (IsCheckedForMoves)
            yield return CreateTrigger("moved", "AFTER UPDATE", $"WHEN NEW.{Player} IS NOT OLD.{Player} AND {count} > {Rows}", body);
    }

    private string CreateTrigger(string name, string moment, string condition, string body) =>
        $"CREATE TRIGGER {Prefix}{Table}_{name} {moment} ON {Table} {condition} BEGIN {body} END";

    private string IsTooLong(Column text) => $"length(CAST(NEW.{text.Name} AS BLOB)) > {(text.Type is "BLOB" ? MaxBlobBytes : MaxTextBytes)}";

    private static string Refuse(string condition) => $"SELECT RAISE(ABORT, 'too much') WHERE {condition};";

    private string MakeRoom(string count, IReadOnlyList<string> keys)
    {
        if (EvictionOrder == null)
            return "";
        var (key, own) = (string.Join(", ", keys), string.Join(", ", keys.Select(name => $"NEW.{name}")));
        return $"""
            DELETE FROM {Table} WHERE ({key}) IN (
                SELECT {key} FROM {Table} WHERE {Player} = NEW.{Player} AND ({key}) IS NOT ({own}) AND ({EvictionOrder}) IS NOT NULL
                ORDER BY {EvictionOrder} LIMIT max(0, {count} - {Rows}));
            """;
    }

    internal sealed record Column(string Name, string Type, bool IsKey);
}
