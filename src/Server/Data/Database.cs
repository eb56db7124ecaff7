using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>The SQLite file with the tables of <c>schema.sql</c>. Can be used from any thread.</summary>
public sealed class Database : IDisposable
{
    /// <summary>SQLite's error code for a full disk.</summary>
    public const int Full = 13;

    // Raise this after each change of schema.sql.
    private const int SchemaVersion = 1;

    // SQLite's error codes for files that it can't read.
    private const int Corrupt = 11, NotADatabase = 26;

    private readonly string _connection;
    private readonly ThreadLocal<SqliteConnection?> _transaction = new();

    /// <summary>Opens the file, or creates it. A file that is damaged or has the tables of another version is moved away first.</summary>
    public Database(string path)
    {
        _connection = new SqliteConnectionStringBuilder { DataSource = path, ForeignKeys = true }.ToString();
        if (File.Exists(path) && !IsUsable())
            Console.Error.WriteLine($"{path} is damaged or from another version. It was moved to {MoveAway(path)}, and the server begins a new one");
        if (!File.Exists(path))
            Create();
    }

    /// <summary>Returns all rows of a query. $1, $2 and so on stand for the values.</summary>
    public List<T> Read<T>(string sql, Func<SqliteDataReader, T> read, params ReadOnlySpan<object?> values)
    {
        using var opened = _transaction.Value == null ? Open() : null;
        using var command = CreateCommand(opened ?? _transaction.Value!, sql, values);
        using var reader = command.ExecuteReader();
        var rows = new List<T>();
        while (reader.Read())
            rows.Add(read(reader));
        return rows;
    }

    /// <summary>Runs a statement and returns how many rows it has changed.</summary>
    public int Write(string sql, params ReadOnlySpan<object?> values)
    {
        using var opened = _transaction.Value == null ? Open() : null;
        using var command = CreateCommand(opened ?? _transaction.Value!, sql, values);
        return command.ExecuteNonQuery();
    }

    /// <summary>
    /// Runs an action in a transaction, to which all reads and writes of this thread belong. If the action throws, its changes are rolled back. When this
    /// method returns, they are on the disk.
    /// </summary>
    public T Change<T>(Func<T> action)
    {
        if (_transaction.Value != null)
            return action();
        using var connection = Open();
        using var transaction = connection.BeginTransaction();
        _transaction.Value = connection;
        try
        {
            var result = action();
            transaction.Commit();
            return result;
        }
        finally
        {
            _transaction.Value = null;
        }
    }

    /// <inheritdoc cref="Change{T}"/>
    public void Change(Action action) => Change(() =>
    {
        action();
        return true;
    });

    /// <summary>Returns the size of all data in the file.</summary>
    public long MeasureBytes() => Read(
        "SELECT (page_count - freelist_count) * page_size FROM pragma_page_count, pragma_freelist_count, pragma_page_size", row => row.GetInt64(0)).Single();

    /// <summary>Deletes the expired rows of all tables with a column "expires".</summary>
    public void DeleteExpired(DateTimeOffset now)
    {
        const string Tables = "SELECT tables.name FROM sqlite_schema tables JOIN pragma_table_info(tables.name) columns WHERE columns.name = 'expires'";
        foreach (var table in Read(Tables, row => row.GetString(0)))
            Write($"DELETE FROM {table} WHERE expires < $1", now.ToUnixTimeSeconds());
    }

    public void Dispose()
    {
        ClosePool();
        _transaction.Dispose();
    }

    private static SqliteCommand CreateCommand(SqliteConnection connection, string sql, ReadOnlySpan<object?> values)
    {
        var command = connection.CreateCommand();
        command.CommandText = sql;
        for (var index = 0; index < values.Length; index++)
            command.Parameters.AddWithValue($"${index + 1}", values[index] ?? DBNull.Value);
        return command;
    }

    private SqliteConnection Open()
    {
        var connection = new SqliteConnection(_connection);
        connection.Open();
        using var command = CreateCommand(connection, "PRAGMA busy_timeout = 10000; PRAGMA synchronous = FULL", []);
        command.ExecuteNonQuery();
        return connection;
    }

    private bool IsUsable()
    {
        try
        {
            return Read("PRAGMA user_version", row => row.GetInt32(0)) is [SchemaVersion] && Read("PRAGMA quick_check(1)", row => row.GetString(0)) is ["ok"];
        }
        catch (SqliteException exception) when (exception.SqliteErrorCode is Corrupt or NotADatabase)
        {
            return false;
        }
    }

    private void Create()
    {
        using var schema = new StreamReader(typeof(Database).Assembly.GetManifestResourceStream("schema.sql")!);
        Write("PRAGMA journal_mode = WAL");
        Change(() => Write($"{schema.ReadToEnd()}; PRAGMA user_version = {SchemaVersion}"));
    }

    // Returns the folder that now contains the file and those that SQLite has created beside it.
    private string MoveAway(string path)
    {
        ClosePool();
        var folder = Directory.CreateDirectory(Path.Combine(Path.GetDirectoryName(path)!, $"replaced-{DateTime.UtcNow:yyyyMMdd-HHmmss}")).FullName;
        foreach (var file in (string[])[path, $"{path}-wal", $"{path}-shm"])
        {
            if (File.Exists(file))
                File.Move(file, Path.Combine(folder, Path.GetFileName(file)));
        }
        return folder;
    }

    // Open connections would keep the file from being moved or deleted.
    private void ClosePool()
    {
        using var connection = new SqliteConnection(_connection);
        SqliteConnection.ClearPool(connection);
    }
}
