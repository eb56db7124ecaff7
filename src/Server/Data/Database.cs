using System.Text.RegularExpressions;
using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>The SQLite file with all data of the server. Can be used from any thread.</summary>
public sealed partial class Database : IDisposable
{
    // Strangers can add accounts and reports until the data has this size. Players can always save.
    private const long MaxBytesForStrangers = 1 << 30;

    // SQLite's error codes for files that it can't read.
    private const int Corrupt = 11, NotADatabase = 26;

    // All threads take turns with one connection. If each had its own, those that meet another's write would try again only every 150 ms.
    private readonly SqliteConnection _connection;
    private readonly Lock _turn = new();
    private bool _isChanging;

    /// <summary>Opens the file or creates it, and runs the steps of <c>schema.sql</c> that are new to it.</summary>
    /// <exception cref="InvalidDataException">The file is damaged or from another version, and wasn't changed.</exception>
    public Database(string path)
        : this(path, ReadSteps())
    {
    }

    internal Database(string path, IReadOnlyList<string> steps)
    {
        _connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = path, ForeignKeys = true, Pooling = false }.ToString());
        try
        {
            _connection.Open();
            if (FindFault(steps.Count) is { } fault)
                throw new InvalidDataException($"{path} {fault}");
            Write("PRAGMA journal_mode = WAL");
            if (ReadVersion() is var version && version < steps.Count)
                Change(() => Write($"{string.Join(';', steps.Skip(version))}; PRAGMA user_version = {steps.Count}"));
        }
        catch
        {
            // An open connection would keep the file from being moved or deleted.
            Dispose();
            throw;
        }
    }

    /// <summary>Returns all rows of a query. $1, $2 and so on stand for the values.</summary>
    public List<T> Read<T>(string sql, Func<SqliteDataReader, T> read, params ReadOnlySpan<object?> values)
    {
        using var turn = _turn.EnterScope();
        using var command = CreateCommand(sql, values);
        using var reader = command.ExecuteReader();
        var rows = new List<T>();
        while (reader.Read())
            rows.Add(read(reader));
        return rows;
    }

    /// <summary>Runs a statement and returns how many rows it has changed.</summary>
    public int Write(string sql, params ReadOnlySpan<object?> values)
    {
        using var turn = _turn.EnterScope();
        using var command = CreateCommand(sql, values);
        return command.ExecuteNonQuery();
    }

    /// <summary>
    /// Runs an action in a transaction. Other threads wait until it ends. If the action throws, its changes are rolled back. When this method returns, they
    /// are on the disk.
    /// </summary>
    public T Change<T>(Func<T> action)
    {
        using var turn = _turn.EnterScope();
        if (_isChanging)
            return action();
        using var transaction = _connection.BeginTransaction();
        _isChanging = true;
        try
        {
            var result = action();
            transaction.Commit();
            return result;
        }
        finally
        {
            _isChanging = false;
        }
    }

    /// <inheritdoc cref="Change{T}"/>
    public void Change(Action action) => Change(() =>
    {
        action();
        return true;
    });

    /// <summary>Refuses the current request if the data has 1 GB. Call this before adding anything for somebody who isn't signed in.</summary>
    public void RequireSpaceForStrangers()
    {
        const string Size = "SELECT (page_count - freelist_count) * page_size FROM pragma_page_count, pragma_freelist_count, pragma_page_size";
        if (Read(Size, row => row.GetInt64(0)).Single() > MaxBytesForStrangers)
            throw new RequestRefusedException(TavrinAPIResponseCode.Unknown, "The server accepts no new accounts and reports, because its database has 1 GB");
    }

    /// <summary>Deletes the expired rows of all tables with a column "expires".</summary>
    public void DeleteExpired(DateTimeOffset now)
    {
        const string Tables = "SELECT tables.name FROM sqlite_schema tables JOIN pragma_table_info(tables.name) columns WHERE columns.name = 'expires'";
        foreach (var table in Read(Tables, row => row.GetString(0)))
            Write($"DELETE FROM {table} WHERE expires < $1", now.ToUnixTimeSeconds());
    }

    public void Dispose()
    {
        using var turn = _turn.EnterScope();
        _connection.Dispose();
    }

    [GeneratedRegex("^-- Step .*$", RegexOptions.Multiline)]
    private static partial Regex StepHeading { get; }

    private static string[] ReadSteps()
    {
        using var schema = new StreamReader(typeof(Database).Assembly.GetManifestResourceStream("schema.sql")!);
        return StepHeading.Split(schema.ReadToEnd())[1..];
    }

    private SqliteCommand CreateCommand(string sql, ReadOnlySpan<object?> values)
    {
        var command = _connection.CreateCommand();
        command.CommandText = sql;
        for (var index = 0; index < values.Length; index++)
            command.Parameters.AddWithValue($"${index + 1}", values[index] ?? DBNull.Value);
        return command;
    }

    /// <summary>The number of steps that the file has.</summary>
    private int ReadVersion() => Read("PRAGMA user_version", row => row.GetInt32(0)).Single();

    private string? FindFault(int newestVersion)
    {
        try
        {
            if (Read("PRAGMA quick_check(1)", row => row.GetString(0)) is not ["ok"])
                return "is damaged";

            // Before there were steps, databases had tables, but no version.
            var version = ReadVersion();
            return version > newestVersion || (version == 0 && Read("SELECT 1 FROM sqlite_schema", _ => true).Count > 0) ? "is from another version" : null;
        }
        catch (SqliteException exception) when (exception.SqliteErrorCode is Corrupt or NotADatabase)
        {
            return "is damaged";
        }
    }
}
