using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>
/// An SQLite file in which services store their tables. Changes are on the disk when the call returns, unless the file has a maximum size.
/// Can be used from any thread.
/// </summary>
public sealed class Database : IDisposable
{
    // SQLite's error code for a full disk, or a file that has reached its maximum size.
    private const int FullErrorCode = 13;

    // SQLite's extended error code if the disk is too full for the index of the write-ahead log, which grows with each 16 MB of the log.
    private const int NoSpaceForLogIndex = 4874;

    private const int PageSize = 4096;

    // To how many bytes the write-ahead log shrinks when all of it has been copied to the file.
    private const int MaxIdleLogBytes = 32 << 20;

    // SQLite's error codes for files that it can't read.
    private const int Corrupt = 11, NotADatabase = 26;

    private const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    private readonly string _path;
    private readonly string _connection;
    private readonly string _pragmas;
    private readonly DiskSpaceGuard? _disk;
    private readonly ConcurrentBag<SqliteConnection> _idleConnections = [];
    private readonly AwaitedLock _writeLock = new();

    // Lets TryTruncateLog wait for a moment at which nobody reads. With many players, there might never be one otherwise.
    private readonly ReaderWriterLockSlim _readLock = new();
    private readonly ThreadLocal<SqliteConnection?> _currentChange = new();
    private readonly TableLimitTriggers _limits;
    private Batch? _batch;

    // These settings only have an effect before the first connection.
    static Database()
    {
        SQLitePCL.Batteries_V2.Init();

        // SQLite counts the memory of all connections under one lock. On a busy machine, many queries at the same time, such as those for the friend lists
        // of one household, would slow down all others tenfold.
        SQLitePCL.raw.sqlite3_config(SQLitePCL.raw.SQLITE_CONFIG_MEMSTATUS, 0);

        // Don't raise SQLITE_CONFIG_STMTJRNL_SPILL to 128 KB or more: larger changes would then fail as if the disk were full.
    }

    /// <param name="maxBytes">
    /// The maximum size of the file; null if there is none. A file with a maximum size doesn't wait for the disk, so a power failure can
    /// undo its last changes.
    /// </param>
    /// <param name="disk">Frees reserved space when the disk is full.</param>
    /// <exception cref="DamagedDatabaseException">The file can't be read, as a whole or in parts.</exception>
    public Database(string path, long? maxBytes = null, DiskSpaceGuard? disk = null)
    {
        // secure_delete overwrites deleted data in the file. journal_size_limit shrinks the write-ahead log, which can have gigabytes after a backup.
        _pragmas = $"PRAGMA busy_timeout = 10000; PRAGMA journal_size_limit = {MaxIdleLogBytes}; " + (maxBytes is { } max
            ? $"PRAGMA secure_delete = FAST; PRAGMA synchronous = NORMAL; PRAGMA max_page_count = {max / PageSize}"
            : "PRAGMA secure_delete = ON; PRAGMA synchronous = FULL");
        (_path, _disk, _limits) = (path, disk, new TableLimitTriggers(this));
        RestrictAccess(path);
        _connection = new SqliteConnectionStringBuilder { DataSource = path, Pooling = false, ForeignKeys = true }.ToString();
        if (!TryPrepare())
        {
            Dispose();
            throw new DamagedDatabaseException(path);
        }
    }

    internal IEnumerable<TableLimit> Limits => _limits.All;

    internal WriteTurns Turns { get; } = new();

    /// <summary>
    /// Whether the write-ahead log needs <see cref="TryTruncateLog"/>. SQLite only reuses the log at a moment at which nobody reads, so it would grow without
    /// end while there are always some reads.
    /// </summary>
    internal bool IsLogLarge => new FileInfo($"{_path}-wal") is { Exists: true, Length: > 2 * MaxIdleLogBytes };

    /// <summary>
    /// Creates the tables of one subject, or upgrades them to the current version. Each step runs once for each file. So never edit a step
    /// that was released: add a new one at the end.
    /// </summary>
    /// <param name="limits">One for each table that the steps create.</param>
    /// <exception cref="InvalidOperationException">A new table has no limit.</exception>
    /// <exception cref="NewerDatabaseException">A newer version of the program has upgraded the file.</exception>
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
            _limits.Update(limit);
    });

    /// <summary>Returns all rows of a query. $1, $2 and so on stand for the values.</summary>
    public List<T> Read<T>(string sql, Func<SqliteDataReader, T> read, params ReadOnlySpan<object?> values)
    {
        if (_currentChange.Value is { } change)
            return Read(change, sql, read, values);
        _readLock.EnterReadLock();
        try
        {
            var connection = Open();
            try
            {
                return Read(connection, sql, read, values);
            }
            finally
            {
                _idleConnections.Add(connection);
            }
        }
        finally
        {
            _readLock.ExitReadLock();
        }
    }

    /// <summary>Runs a statement and returns how many rows it has changed.</summary>
    /// <exception cref="RequestRefusedException">The change would exceed the <see cref="TableLimit"/> of a table.</exception>
    public int Write(string sql, params ReadOnlySpan<object?> values)
    {
        if (_currentChange.Value is not { } connection)
        {
            var kept = values.ToArray();
            return Change(() => Write(sql, kept));
        }
        try
        {
            return Execute(connection, sql, values);
        }
        catch (SqliteException exception) when (TableLimit.IsExceeded(exception))
        {
            throw CreateLimitException();
        }
    }

    /// <summary>
    /// Runs an action in a transaction. If it throws, all its changes are rolled back. It can run more than once, because it is repeated
    /// after reserved space was freed on a full disk.
    /// </summary>
    public T Change<T>(Func<T> action)
    {
        if (_currentChange.Value != null)
            return action();
        if (_disk is { CanWrite: false })
            throw new SqliteException("The disk is nearly full", FullErrorCode);

        // Frees more each time. Otherwise an update of the tables that needs more than the whole reserve would be repeated for hours before it fails.
        for (var bytes = 32L << 10; ; bytes *= 4)
        {
            try
            {
                return ChangeOnce(action);
            }
            catch (SqliteException exception) when (IsFull(exception) && _disk?.ReleaseReserve(bytes) == true)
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
    /// Empties the write-ahead log, which may still contain deleted data. Returns false if another program reads an older state of the
    /// file, as a backup does.
    /// </summary>
    public bool TryTruncateLog()
    {
        using (_writeLock.Enter())
        {
            EndBatch();

            // A new connection, because the others have a busy timeout: while they wait, nobody else could write.
            using var connection = new SqliteConnection(_connection);
            connection.Open();
            using var command = CreateCommand(connection, "PRAGMA wal_checkpoint(TRUNCATE)", []);
            _readLock.EnterWriteLock();
            try
            {
                return command.ExecuteScalar() is 0L;
            }
            finally
            {
                _readLock.ExitWriteLock();
            }
        }
    }

    public void Dispose()
    {
        while (_idleConnections.TryTake(out var connection))
            connection.Dispose();
        _currentChange.Dispose();
        Turns.Dispose();
    }

    /// <summary>Whether a change has failed because the disk is full, or because the file has reached its maximum size.</summary>
    internal static bool IsFull(SqliteException exception) =>
        exception.SqliteErrorCode == FullErrorCode || exception.SqliteExtendedErrorCode == NoSpaceForLogIndex;

    private static RequestRefusedException CreateLimitException() => new(TavrinAPIResponseCode.Unknown, "This exceeds what one player can store");

    // Checks the whole file at each start. Otherwise damage in rarely read data might be found only when no good backup is left.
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

    // Only the owner may read the file. SQLite gives the same permissions to the additional files that it creates.
    private static void RestrictAccess(string path)
    {
        if (!OperatingSystem.IsWindows() && !File.Exists(path))
            new FileStream(path, new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write, UnixCreateMode = OwnerOnly }).Dispose();
        else if (!OperatingSystem.IsWindows())
            File.SetUnixFileMode(path, OwnerOnly);
    }

    private static List<T> Read<T>(SqliteConnection connection, string sql, Func<SqliteDataReader, T> read, ReadOnlySpan<object?> values)
    {
        try
        {
            using var command = CreateCommand(connection, sql, values);
            using var reader = command.ExecuteReader();
            var rows = new List<T>();
            while (reader.Read())
                rows.Add(read(reader));
            return rows;
        }
        catch (SqliteException exception) when (TableLimit.IsExceeded(exception))
        {
            throw CreateLimitException();
        }
    }

    private static SqliteCommand CreateCommand(SqliteConnection connection, string sql, ReadOnlySpan<object?> values)
    {
        var command = connection.CreateCommand();
        command.CommandText = sql;
        for (var index = 0; index < values.Length; index++)
            command.Parameters.AddWithValue($"${index + 1}", values[index] ?? DBNull.Value);
        return command;
    }

    // Each commit waits for the disk. So callers who wait for one of the locks join the transaction of the caller before them, and the last one commits it.
    private T ChangeOnce<T>(Func<T> action)
    {
        T result;
        Batch batch;
        var turn = Turns.Current;
        using (turn.Enter())
        using (_writeLock.Enter())
        {
            batch = _batch ??= new Batch(Open());
            _currentChange.Value = batch.Connection;
            try
            {
                result = batch.Run(action);
            }
            finally
            {
                _currentChange.Value = null;
                if (batch.IsFull || !(turn.IsAwaited || _writeLock.IsAwaited))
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
        _idleConnections.Add(batch.Connection);
    }

    internal static int Execute(SqliteConnection connection, string sql, params ReadOnlySpan<object?> values)
    {
        using var command = CreateCommand(connection, sql, values);
        return command.ExecuteNonQuery();
    }

    private SqliteConnection Open()
    {
        if (_idleConnections.TryTake(out var idle))
            return idle;
        var connection = new SqliteConnection(_connection);
        try
        {
            connection.Open();
            Execute(connection, _pragmas);
            return connection;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }
}
