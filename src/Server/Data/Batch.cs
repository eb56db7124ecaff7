using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>Changes of several callers that go to the disk together. Each of them can fail alone.</summary>
internal sealed class Batch
{
    private const int MostChanges = 50;

    private readonly TaskCompletionSource _end = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private int _changes;
    private Exception? _fault;

    public Batch(SqliteConnection connection)
    {
        Connection = connection;
        Database.Execute(connection, "BEGIN IMMEDIATE");
    }

    public SqliteConnection Connection { get; }

    public bool IsFull => _fault != null || _changes >= MostChanges;

    public T Run<T>(Func<T> change)
    {
        _changes++;
        Database.Execute(Connection, "SAVEPOINT change");
        try
        {
            var result = change();
            Database.Execute(Connection, "RELEASE change");
            return result;
        }
        catch (Exception exception)
        {
            TakeBack(exception);
            throw;
        }
    }

    public void End()
    {
        try
        {
            if (_fault == null)
                Database.Execute(Connection, "COMMIT");
        }
        catch (SqliteException exception)
        {
            _fault = exception;
        }
        if (_fault != null)
            Try("ROLLBACK");
        if (_fault == null)
        {
            _end.SetResult();
            return;
        }
        _end.SetException(_fault);

        // Maybe nobody waits.
        _ = _end.Task.Exception;
    }

    public void WaitForDisk() => _end.Task.GetAwaiter().GetResult();

    // After some faults, such as a full disk, SQLite has taken back what all of them did.
    private void TakeBack(Exception exception)
    {
        if (!Try("ROLLBACK TO change; RELEASE change"))
            _fault = exception;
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
