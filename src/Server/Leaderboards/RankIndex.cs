namespace Harborside.Server;

/// <summary>
/// Calculates ranks without reading all higher scores. A second table counts how many scores begin with the same hexadecimal digits. A
/// score is higher than another if its digit is larger at the first position where they differ, so a rank is the sum of a few counts.
/// </summary>
/// <param name="scores">The table with the scores. Don't use INSERT OR REPLACE for it: the counts would be wrong. Use ON CONFLICT.</param>
/// <param name="score">The column with the score.</param>
/// <param name="ranking">The column with the number of the leaderboard, or a constant number if all scores are in the same one.</param>
internal sealed class RankIndex(Database database, string scores, string score, string ranking)
{
    // For each digit of a score: by how many bits it is shifted, to remove all digits behind this one.
    private const string Shifts =
        "(SELECT column1 AS place FROM (VALUES (0), (4), (8), (12), (16), (20), (24), (28), (32), (36), (40), (44), (48), (52), (56), (60)))";

    /// <summary>The table with the counts needs no limit of its own, because each score adds sixteen rows at most.</summary>
    public TableLimit Limit => TableLimit.LimitedElsewhere($"{scores}_ladder");

    /// <summary>The SQL that creates the table with the counts: a step for <see cref="Database.Upgrade"/>, after the one that creates the scores.</summary>
    public string Step =>
        $"""
        CREATE TABLE {scores}_ladder (
            ranking INTEGER NOT NULL,
            place INTEGER NOT NULL,
            digits INTEGER NOT NULL,
            count INTEGER NOT NULL,
            PRIMARY KEY (ranking, place, digits)
        ) WITHOUT ROWID;
        INSERT INTO {scores}_ladder SELECT {ranking}, place, {score} >> place, count(*) FROM {scores}, {Shifts} GROUP BY 1, 2, 3;
        CREATE TRIGGER {scores}_ladder_added AFTER INSERT ON {scores} BEGIN {AddToCounts("NEW", "")} END;
        CREATE TRIGGER {scores}_ladder_moved AFTER UPDATE OF {score} ON {scores} WHEN OLD.{score} <> NEW.{score} BEGIN
            {SubtractFromCounts($"AND OLD.{score} >> place <> NEW.{score} >> place")}
            {AddToCounts("NEW", $"AND OLD.{score} >> place <> NEW.{score} >> place")}
        END;
        CREATE TRIGGER {scores}_ladder_removed AFTER DELETE ON {scores} BEGIN {SubtractFromCounts("")} END;
        """;

    /// <summary>Counts the scores that are higher than this one.</summary>
    /// <param name="number">The number of the leaderboard.</param>
    public int CountAbove(long number, long total) => database.Read(
        $"""
        SELECT coalesce(sum(count), 0) FROM {Shifts} AS places JOIN {scores}_ladder AS ladder
        ON ranking = $1 AND ladder.place = places.place
            AND digits > $2 >> places.place AND digits <= CASE places.place WHEN 60 THEN 7 ELSE ($2 >> places.place) | 15 END
        """,
        row => row.GetInt32(0), number, total).Single();

    private string GetRanking(string row) => long.TryParse(ranking, out _) ? ranking : $"{row}.{ranking}";

    private string AddToCounts(string row, string where) =>
        $"""
        INSERT INTO {scores}_ladder SELECT {GetRanking(row)}, place, {row}.{score} >> place, 1 FROM {Shifts} WHERE true {where}
            ON CONFLICT (ranking, place, digits) DO UPDATE SET count = count + 1;
        """;

    private string SubtractFromCounts(string where) =>
        $"""
        UPDATE {scores}_ladder SET count = count - 1
            WHERE ranking = {GetRanking("OLD")} AND (place, digits) IN (SELECT place, OLD.{score} >> place FROM {Shifts} WHERE true {where});
        DELETE FROM {scores}_ladder
            WHERE ranking = {GetRanking("OLD")} AND (place, digits) IN (SELECT place, OLD.{score} >> place FROM {Shifts} WHERE true {where}) AND count = 0;
        """;
}
