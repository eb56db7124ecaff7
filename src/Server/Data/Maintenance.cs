using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>Deletes expired rows, and removes deleted data from the write-ahead log, in the background: no request waits for it.</summary>
internal sealed class Maintenance(GameHost host) : IAsyncDisposable
{
    private static readonly TimeSpan RetryDelay = TimeSpan.FromSeconds(1);

    private readonly List<Expiry> _expiries =
        [.. new[] { host.Database, host.Reports.Database }.Distinct().Select(database => new Expiry(database, host.Options.Clock))];

    private readonly Lock _lock = new();
    private readonly CancellationTokenSource _end = new();
    private Task _running = Task.CompletedTask;
    private bool _isLogWaiting;
    private long _lastLogCheck;

    /// <summary>Begins to delete expired rows if it is time for that. Call it after each response.</summary>
    /// <param name="now">The time of the request.</param>
    public void DeleteExpired(DateTimeOffset now)
    {
        foreach (var expiry in _expiries)
            Run(() => expiry.PassAsync(now, _end.Token));
    }

    /// <summary>Empties the log of the main database if it has become large. Call it after each response. It checks the log once a second.</summary>
    public void LimitLog()
    {
        var (now, last) = (Environment.TickCount64, Interlocked.Read(ref _lastLogCheck));
        if (now - last >= RetryDelay.TotalMilliseconds && Interlocked.CompareExchange(ref _lastLogCheck, now, last) == last && host.Database.IsLogLarge)
            TruncateLog();
    }

    /// <summary>
    /// Removes from the log what was deleted from the main database. That fails while a backup reads the database, so it is repeated until
    /// it succeeds.
    /// </summary>
    public void TruncateLog()
    {
        if (!Interlocked.Exchange(ref _isLogWaiting, true))
            Run(TruncateLogAsync);
    }

    public async ValueTask DisposeAsync()
    {
        if (_end.IsCancellationRequested)
            return;
        await _end.CancelAsync();
        await _running;
        _end.Dispose();
    }

    private async Task TruncateLogAsync()
    {
        while (true)
        {
            // This attempt may miss what other requests delete from here on. They begin another one.
            Volatile.Write(ref _isLogWaiting, false);
            if (host.Database.TryTruncateLog() || Interlocked.Exchange(ref _isLogWaiting, true))
                return;
            await Task.Delay(RetryDelay, _end.Token);
        }
    }

    private void Run(Func<Task> work)
    {
        var task = RunAsync(work);
        if (task.IsCompleted)
            return;
        lock (_lock)
            _running = _running.IsCompleted ? task : Task.WhenAll(_running, task);
    }

    private async Task RunAsync(Func<Task> work)
    {
        try
        {
            // Deleting must work on a full disk too.
            using var room = host.Disk.AllowWriting();
            await work();
        }
        catch (OperationCanceledException)
        {
        }
        catch (SqliteException exception)
        {
            host.Report(exception);
        }
    }
}
