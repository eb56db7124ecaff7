namespace Harborside.Server;

/// <summary>
/// Finds a rank without going through all who are better. Beside a table of scores it counts how many begin with the same digits, in the system of
/// sixteen: whoever asks adds up the larger digits at each place.
/// </summary>
/// <param name="scores">A table whose scores are added by INSERT or its ON CONFLICT; after INSERT OR REPLACE the counts would be wrong.</param>
/// <param name="ranking">What tells its rankings from each other: a column, or a number when there is one.</param>
internal sealed class RankIndex(Database database, string scores, string score, string ranking)
{
    // How far a score is shifted until only the digits before that place are left.
    private const string Places =
        "(SELECT column1 AS place FROM (VALUES (0), (4), (8), (12), (16), (20), (24), (28), (32), (36), (40), (44), (48), (52), (56), (60)))";

    /// <summary>Each score adds sixteen rows at most.</summary>
    public TableLimit Limit => TableLimit.Elsewhere($"{scores}_ladder");

    /// <summary>A step for <see cref="Database.Upgrade"/>, after the one that makes the table.</summary>
    public string Step =>
        $"""
        CREATE TABLE {scores}_ladder (
            ranking INTEGER NOT NULL,
            place INTEGER NOT NULL,
            digits INTEGER NOT NULL,
            count INTEGER NOT NULL,
            PRIMARY KEY (ranking, place, digits)
        ) WITHOUT ROWID;
        INSERT INTO {scores}_ladder SELECT {ranking}, place, {score} >> place, count(*) FROM {scores}, {Places} GROUP BY 1, 2, 3;
        CREATE TRIGGER {scores}_ladder_added AFTER INSERT ON {scores} BEGIN {Count("NEW", "")} END;
        CREATE TRIGGER {scores}_ladder_moved AFTER UPDATE OF {score} ON {scores} WHEN OLD.{score} <> NEW.{score} BEGIN
            {Discount($"AND OLD.{score} >> place <> NEW.{score} >> place")}
            {Count("NEW", $"AND OLD.{score} >> place <> NEW.{score} >> place")}
        END;
        CREATE TRIGGER {scores}_ladder_removed AFTER DELETE ON {scores} BEGIN {Discount("")} END;
        """;

    /// <param name="number">Of the ranking.</param>
    public int CountAbove(long number, long than) => database.Read(
        $"""
        SELECT coalesce(sum(count), 0) FROM {Places} AS places JOIN {scores}_ladder AS ladder
        ON ranking = $1 AND ladder.place = places.place
            AND digits > $2 >> places.place AND digits <= CASE places.place WHEN 60 THEN 7 ELSE ($2 >> places.place) | 15 END
        """,
        row => row.GetInt32(0), number, than).Single();

    private string Of(string row) => long.TryParse(ranking, out _) ? ranking : $"{row}.{ranking}";

    private string Count(string row, string where) =>
        $"""
        INSERT INTO {scores}_ladder SELECT {Of(row)}, place, {row}.{score} >> place, 1 FROM {Places} WHERE true {where}
            ON CONFLICT (ranking, place, digits) DO UPDATE SET count = count + 1;
        """;

    private string Discount(string where) =>
        $"""
        UPDATE {scores}_ladder SET count = count - 1
            WHERE ranking = {Of("OLD")} AND (place, digits) IN (SELECT place, OLD.{score} >> place FROM {Places} WHERE true {where});
        DELETE FROM {scores}_ladder
            WHERE ranking = {Of("OLD")} AND (place, digits) IN (SELECT place, OLD.{score} >> place FROM {Places} WHERE true {where}) AND count = 0;
        """;
}
