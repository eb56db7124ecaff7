using System.Diagnostics;
using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>
/// A transaction with the changes of several callers, so that all of them wait for the disk only once. If a change fails, only that one is
/// rolled back.
/// </summary>
internal sealed class Batch
{
    private const int MaxChanges = 50;

    // Callers wait until the whole batch is on the disk. Without this limit, changes that take a tenth of a second each could delay them by seconds.
    private static readonly TimeSpan MaxDuration = TimeSpan.FromMilliseconds(50);

    private readonly long _start = Stopwatch.GetTimestamp();
    private readonly TaskCompletionSource _completion = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private int _changes;
    private Exception? _error;

    public Batch(SqliteConnection connection)
    {
        Connection = connection;
        Database.Execute(connection, "BEGIN IMMEDIATE");
    }

    public SqliteConnection Connection { get; }

    public bool IsFull => _error != null || _changes >= MaxChanges || Stopwatch.GetElapsedTime(_start) > MaxDuration;

    public T Run<T>(Func<T> change)
    {
        _changes++;
        try
        {
            Database.Execute(Connection, "SAVEPOINT change");
            var result = change();
            Database.Execute(Connection, "RELEASE change");
            return result;
        }
        catch (Exception exception)
        {
            RollBack(exception);
            throw;
        }
    }

    public void End()
    {
        try
        {
            if (_error == null)
                Database.Execute(Connection, "COMMIT");
        }
        catch (SqliteException exception)
        {
            _error = exception;
        }
        if (_error != null)
            Try("ROLLBACK");
        if (_error == null)
        {
            _completion.SetResult();
            return;
        }
        _completion.SetException(_error);

        // Reading the exception marks it as observed. There may be no caller left who waits for the task.
        _ = _completion.Task.Exception;
    }

    /// <summary>Waits until the transaction has ended. Throws if it failed.</summary>
    public void WaitForDisk() => _completion.Task.GetAwaiter().GetResult();

    // After some errors, such as a full disk, SQLite has already rolled back the whole transaction. Then the changes of all callers fail.
    private void RollBack(Exception exception)
    {
        if (!Try("ROLLBACK TO change; RELEASE change"))
            _error = exception;
    }

    private bool Try(string sql)
    {
        try
        {
            Database.Execute(Connection, sql);
            return true;
        }
        catch (SqliteException)
        {
            return false;
        }
    }
}
