using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>
/// The one file in which all services keep their tables. What a call has written is on the disk when it returns. May be used from any
/// thread.
/// </summary>
public sealed class Database : IDisposable
{
    private readonly string _connection;
    private readonly ConcurrentBag<SqliteConnection> _idle = [];
    private readonly Lock _writing = new();
    private readonly ThreadLocal<SqliteConnection?> _change = new();

    public Database(string path)
    {
        _connection = new SqliteConnectionStringBuilder { DataSource = path, Pooling = false, ForeignKeys = true }.ToString();
        Write("PRAGMA journal_mode = WAL");
        Write("CREATE TABLE IF NOT EXISTS steps (subject TEXT PRIMARY KEY, count INTEGER NOT NULL) WITHOUT ROWID");
    }

    /// <summary>
    /// Makes the tables of one subject, or brings them up to date. Each step is run once in the life of the file, so finished ones are
    /// never edited: a change is a new step at the end.
    /// </summary>
    public void Upgrade(string subject, params string[] steps) => Change(() =>
    {
        var done = Read("SELECT count FROM steps WHERE subject = $1", row => row.GetInt32(0), subject).SingleOrDefault();
        foreach (var step in steps.Skip(done))
            Write(step);
        if (steps.Length > done)
            Write("INSERT OR REPLACE INTO steps VALUES ($1, $2)", subject, steps.Length);
    });

    /// <summary>All rows of a query. $1, $2 and so on stand for the values.</summary>
    public List<T> Read<T>(string sql, Func<SqliteDataReader, T> read, params ReadOnlySpan<object?> values)
    {
        var connection = _change.Value ?? Open();
        try
        {
            using var command = CreateCommand(connection, sql, values);
            using var reader = command.ExecuteReader();
            var rows = new List<T>();
            while (reader.Read())
                rows.Add(read(reader));
            return rows;
        }
        finally
        {
            Return(connection);
        }
    }

    /// <summary>Runs a statement and tells how many rows it changed.</summary>
    public int Write(string sql, params ReadOnlySpan<object?> values)
    {
        lock (_writing)
        {
            var connection = _change.Value ?? Open();
            try
            {
                using var command = CreateCommand(connection, sql, values);
                return command.ExecuteNonQuery();
            }
            finally
            {
                Return(connection);
            }
        }
    }

    /// <summary>Whatever the action reads and writes happens at once, and either as a whole or, when it throws, not at all.</summary>
    public T Change<T>(Func<T> action)
    {
        lock (_writing)
        {
            if (_change.Value != null)
                return action();
            var connection = Open();
            _change.Value = connection;
            try
            {
                using var transaction = connection.BeginTransaction(deferred: false);
                var result = action();
                transaction.Commit();
                return result;
            }
            finally
            {
                _change.Value = null;
                Return(connection);
            }
        }
    }

    public void Change(Action action) => Change(() =>
    {
        action();
        return true;
    });

    public void Dispose()
    {
        while (_idle.TryTake(out var connection))
            connection.Dispose();
        _change.Dispose();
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
        if (_idle.TryTake(out var idle))
            return idle;
        var connection = new SqliteConnection(_connection);
        connection.Open();

        // What was deleted is gone from the file too.
        using var command = CreateCommand(connection, "PRAGMA secure_delete = ON; PRAGMA synchronous = FULL; PRAGMA busy_timeout = 10000", []);
        command.ExecuteNonQuery();
        return connection;
    }

    private void Return(SqliteConnection connection)
    {
        if (_change.Value != connection)
            _idle.Add(connection);
    }
}
