using System.Collections.Concurrent;

namespace Harborside.Server;

/// <summary>
/// Checks that each table of a database has a <see cref="TableLimit"/>, and creates the triggers that enforce it, whichever program writes
/// to the file.
/// </summary>
internal sealed class TableLimitTriggers(Database database)
{
    private readonly ConcurrentDictionary<string, TableLimit> _limits = new();

    public IEnumerable<TableLimit> All => _limits.Values;

    /// <summary>Runs an action that creates or changes tables.</summary>
    /// <exception cref="InvalidOperationException">A new table has no limit.</exception>
    public void Change(IReadOnlyList<TableLimit> limits, Action change)
    {
        var known = FindTables();
        foreach (var limit in limits)
            Drop(FindTriggers(limit.Table).Keys);
        change();
        if (FindTables().Except(known).Except(limits.Select(limit => limit.Table)).FirstOrDefault() is { } table)
            throw new InvalidOperationException($"The new table {table} has no TableLimit");
    }

    /// <summary>Creates the triggers of a limit, or replaces them if the limit has changed.</summary>
    public void Update(TableLimit limit)
    {
        var columns = database.Read(
            "SELECT name, type, pk FROM pragma_table_info($1)",
            row => new TableLimit.Column(row.GetString(0), row.GetString(1), row.GetInt32(2) > 0), limit.Table);
        var (triggers, known) = (limit.CreateTriggers(columns).ToList(), FindTriggers(limit.Table));
        if (!known.Values.Order().SequenceEqual(triggers.Order()))
        {
            Drop(known.Keys);
            triggers.ForEach(trigger => database.Write(trigger));
        }
        _limits[limit.Table] = limit;
    }

    private List<string> FindTables() =>
        database.Read("SELECT name FROM sqlite_schema WHERE type = 'table' AND name NOT LIKE 'sqlite_%'", row => row.GetString(0));

    private void Drop(IEnumerable<string> triggers)
    {
        foreach (var name in triggers)
            database.Write($"DROP TRIGGER {name}");
    }

    private Dictionary<string, string> FindTriggers(string table) => database.Read(
        $"SELECT name, sql FROM sqlite_schema WHERE type = 'trigger' AND tbl_name = $1 AND name LIKE '{TableLimit.Prefix}%'",
        row => KeyValuePair.Create(row.GetString(0), row.GetString(1)), table).ToDictionary();
}
