using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>
/// How much one player can cause in a table. None is made without it, and the database keeps it: what is too much is refused to whoever causes
/// it.
/// </summary>
/// <param name="Player">
/// The column that names him; it needs an index. Null when the limit is <see cref="Elsewhere"/>.
/// </param>
public sealed record TableLimit(string Table, string? Player, int Rows)
{
    /// <summary>How the names of its triggers begin.</summary>
    internal const string Prefix = "limit_";

    private const int RaisedByTrigger = 1811;

    /// <summary>In bytes, for each text: the longest word that a request may have, in any script.</summary>
    public int LongestText { get; init; } = 600;

    /// <inheritdoc cref="LongestText"/>
    public int LongestBlob { get; init; } = 600;

    /// <summary>
    /// The order in which a player's own rows make room for new ones, in SQL. Those for which it is NULL stay. Without it new ones are refused.
    /// </summary>
    public string? Oldest { get; init; }

    /// <summary>
    /// Whether the limit is also checked for each row that moves to another player. That counts all of the player's rows each time, so where
    /// there can be thousands, the statement that moves them has to keep the limit itself.
    /// </summary>
    public bool IsCheckedForMoves { get; init; } = true;

    /// <summary>
    /// The column with the time, in Unix seconds, after which a row counts no more. It needs an index, unless rows are added in the order of that
    /// time. <see cref="Expiry"/> deletes it, whoever reads it has to look.
    /// </summary>
    public string? Due { get; init; }

    /// <summary>How long after that time.</summary>
    public TimeSpan Lifetime { get; init; }

    /// <summary>Rows that belong to no account have a limit where they are added, for each household, or follow from those of another table.</summary>
    public static TableLimit Elsewhere(string table) => new(table, Player: null, Rows: 0);

    internal static bool IsBroken(SqliteException exception) => exception.SqliteExtendedErrorCode == RaisedByTrigger;

    /// <summary>What keeps it.</summary>
    internal IEnumerable<string> CreateTriggers(IReadOnlyList<Column> columns)
    {
        var texts = columns.Where(column => column.Type is "TEXT" or "BLOB").ToList();
        if (texts.Count > 0)
        {
            yield return CreateTrigger("added_texts", "BEFORE INSERT", $"WHEN {string.Join(" OR ", texts.Select(IsTooLong))}", Refuse("1"));

            // What was there before the limit may stay.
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

    private string IsTooLong(Column text) => $"length(CAST(NEW.{text.Name} AS BLOB)) > {(text.Type is "BLOB" ? LongestBlob : LongestText)}";

    private static string Refuse(string condition) => $"SELECT RAISE(ABORT, 'too much') WHERE {condition};";

    private string MakeRoom(string count, IReadOnlyList<string> keys)
    {
        if (Oldest == null)
            return "";
        var (key, own) = (string.Join(", ", keys), string.Join(", ", keys.Select(name => $"NEW.{name}")));
        return $"""
            DELETE FROM {Table} WHERE ({key}) IN (
                SELECT {key} FROM {Table} WHERE {Player} = NEW.{Player} AND ({key}) IS NOT ({own}) AND ({Oldest}) IS NOT NULL
                ORDER BY {Oldest} LIMIT max(0, {count} - {Rows}));
            """;
    }

    internal sealed record Column(string Name, string Type, bool IsKey);
}
