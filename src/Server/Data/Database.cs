using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>
/// The one file in which all services keep their tables. What a call has written is on the disk when it returns. May be used from any
/// thread.
/// </summary>
public sealed class Database : IDisposable
{
    /// <summary>SQLite's word for a disk, or a file, that can't take more.</summary>
    internal const int Full = 13;

    private const int PageSize = 4096;

    // SQLite's words for files that it can't read.
    private const int Corrupt = 11, NotADatabase = 26;

    private const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    private readonly string _path;
    private readonly string _connection;
    private readonly string _manners;
    private readonly DiskSpaceGuard? _disk;
    private readonly ConcurrentBag<SqliteConnection> _idle = [];
    private readonly Lock _writing = new();
    private readonly ThreadLocal<SqliteConnection?> _change = new();
    private readonly TableLimitTriggers _limits;
    private Batch? _batch;
    private int _waiting;

    /// <param name="mostBytes">
    /// How far the file may grow. One with a limit is for what may get lost with the machine's power, and doesn't wait for the disk.
    /// </param>
    /// <param name="disk">Gives room when there is none.</param>
    /// <exception cref="DamagedDatabaseException">The file can't be read, as a whole or in parts.</exception>
    public Database(string path, long? mostBytes = null, DiskSpaceGuard? disk = null)
    {
        // What was deleted is gone from the file too.
        _manners = "PRAGMA busy_timeout = 10000; " + (mostBytes is { } most
            ? $"PRAGMA secure_delete = FAST; PRAGMA synchronous = NORMAL; PRAGMA max_page_count = {most / PageSize}"
            : "PRAGMA secure_delete = ON; PRAGMA synchronous = FULL");
        (_path, _disk, _limits) = (path, disk, new TableLimitTriggers(this));
        CloseToOthers(path);
        _connection = new SqliteConnectionStringBuilder { DataSource = path, Pooling = false, ForeignKeys = true }.ToString();
        if (!TryPrepare())
        {
            Dispose();
            throw new DamagedDatabaseException(path);
        }
    }

    /// <summary>One for each table.</summary>
    internal IEnumerable<TableLimit> Limits => _limits.All;

    /// <summary>
    /// Makes the tables of one subject, or brings them up to date. Each step is run once in the life of the file, so finished ones are
    /// never edited: a change is a new step at the end.
    /// </summary>
    /// <param name="limits">Of each table that the steps make.</param>
    /// <exception cref="InvalidOperationException">One of them has no limit.</exception>
    /// <exception cref="NewerDatabaseException">The file has seen steps that are unknown here.</exception>
    public void Upgrade(string subject, IReadOnlyList<TableLimit> limits, params string[] steps) => Change(() =>
    {
        var done = Read("SELECT count FROM steps WHERE subject = $1", row => row.GetInt32(0), subject).SingleOrDefault();
        if (done > steps.Length)
            throw new NewerDatabaseException(_path);
        if (steps.Length > done)
        {
            _limits.Change(limits, () =>
            {
                foreach (var step in steps.Skip(done))
                    Write(step);
            });
            Write("INSERT OR REPLACE INTO steps VALUES ($1, $2)", subject, steps.Length);
        }
        foreach (var limit in limits)
            _limits.Keep(limit);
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
        catch (SqliteException exception) when (TableLimit.IsBroken(exception))
        {
            throw IsTooMuch();
        }
        finally
        {
            Return(connection);
        }
    }

    /// <summary>Runs a statement and tells how many rows it changed.</summary>
    /// <exception cref="RequestRefusedException">That would be more than the <see cref="TableLimit"/> of a table.</exception>
    public int Write(string sql, params ReadOnlySpan<object?> values)
    {
        if (_change.Value is not { } connection)
        {
            var kept = values.ToArray();
            return Change(() => Write(sql, kept));
        }
        try
        {
            return Execute(connection, sql, values);
        }
        catch (SqliteException exception) when (TableLimit.IsBroken(exception))
        {
            throw IsTooMuch();
        }
    }

    /// <summary>
    /// Whatever the action reads and writes happens at once, and either as a whole or, when it throws, not at all. It may be run again
    /// when the disk was full.
    /// </summary>
    public T Change<T>(Func<T> action)
    {
        if (_change.Value != null)
            return action();
        if (_disk is { IsOpen: false })
            throw new SqliteException("The disk is nearly full", Full);
        while (true)
        {
            try
            {
                return ChangeOnce(action);
            }
            catch (SqliteException exception) when (exception.SqliteErrorCode == Full && _disk?.GiveUp() == true)
            {
            }
        }
    }

    public void Change(Action action) => Change(() =>
    {
        action();
        return true;
    });

    /// <summary>
    /// Empties the write-ahead log, which may still contain deleted data. Returns false if another program reads an older state of the file,
    /// as a backup does.
    /// </summary>
    public bool TryTruncateLog()
    {
        lock (_writing)
        {
            EndBatch();

            // The other connections have a busy timeout, during which nobody could write.
            using var connection = new SqliteConnection(_connection);
            connection.Open();
            using var command = CreateCommand(connection, "PRAGMA wal_checkpoint(TRUNCATE)", []);
            return command.ExecuteScalar() is 0L;
        }
    }

    public void Dispose()
    {
        while (_idle.TryTake(out var connection))
            connection.Dispose();
        _change.Dispose();
    }

    private static RequestRefusedException IsTooMuch() => new(TavrinAPIResponseCode.Unknown, "That is more than one player may keep here");

    // Damage in a corner that is rarely read would only be found when the last sound backup is gone.
    private bool TryPrepare()
    {
        try
        {
            Read("PRAGMA journal_mode = WAL", _ => true);
            Write("CREATE TABLE IF NOT EXISTS steps (subject TEXT PRIMARY KEY, count INTEGER NOT NULL) WITHOUT ROWID");
            Write("CREATE TABLE IF NOT EXISTS expiry (earliest INTEGER NOT NULL, ran INTEGER NOT NULL)");
            return Read("PRAGMA quick_check(1)", row => row.GetString(0)) is ["ok"];
        }
        catch (SqliteException exception) when (exception.SqliteErrorCode is Corrupt or NotADatabase)
        {
            return false;
        }
    }

    // SQLite gives the files beside it the same rights.
    private static void CloseToOthers(string path)
    {
        if (!OperatingSystem.IsWindows() && !File.Exists(path))
            new FileStream(path, new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write, UnixCreateMode = OwnerOnly }).Dispose();
        else if (!OperatingSystem.IsWindows())
            File.SetUnixFileMode(path, OwnerOnly);
    }

    private static SqliteCommand CreateCommand(SqliteConnection connection, string sql, ReadOnlySpan<object?> values)
    {
        var command = connection.CreateCommand();
        command.CommandText = sql;
        for (var index = 0; index < values.Length; index++)
            command.Parameters.AddWithValue($"${index + 1}", values[index] ?? DBNull.Value);
        return command;
    }

    // The disk takes its time for each transaction. So whoever waits for his turn joins that of the one before him, and the last one ends it.
    private T ChangeOnce<T>(Func<T> action)
    {
        T result;
        Batch batch;
        Interlocked.Increment(ref _waiting);
        lock (_writing)
        {
            Interlocked.Decrement(ref _waiting);
            batch = _batch ??= new Batch(Open());
            _change.Value = batch.Connection;
            try
            {
                result = batch.Run(action);
            }
            finally
            {
                _change.Value = null;
                if (Volatile.Read(ref _waiting) == 0 || batch.IsFull)
                    EndBatch();
            }
        }
        batch.WaitForDisk();
        return result;
    }

    private void EndBatch()
    {
        if (_batch is not { } batch)
            return;
        _batch = null;
        batch.End();
        _idle.Add(batch.Connection);
    }

    internal static int Execute(SqliteConnection connection, string sql, params ReadOnlySpan<object?> values)
    {
        using var command = CreateCommand(connection, sql, values);
        return command.ExecuteNonQuery();
    }

    private SqliteConnection Open()
    {
        if (_idle.TryTake(out var idle))
            return idle;
        var connection = new SqliteConnection(_connection);
        try
        {
            connection.Open();
            Execute(connection, _manners);
            return connection;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    private void Return(SqliteConnection connection)
    {
        if (_change.Value != connection)
            _idle.Add(connection);
    }
}
