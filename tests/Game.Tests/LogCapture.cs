namespace Harborside.Game.Tests;

/// <summary>Collects the log entries of the thread that created it: tests run in parallel, and each has a thread of its own.</summary>
public sealed class LogCapture : IDisposable
{
    private readonly List<LogEntry> _entries = [];
    private readonly int _thread = Environment.CurrentManagedThreadId;

    public LogCapture() => Log.Logged += Add;

    public IReadOnlyList<LogEntry> Entries => _entries;

    /// <summary>Returns the messages that were logged since the last call.</summary>
    public IReadOnlyList<string> Take()
    {
        string[] texts = [.. _entries.Select(entry => entry.Text)];
        _entries.Clear();
        return texts;
    }

    public void Dispose() => Log.Logged -= Add;

    private void Add(LogEntry entry)
    {
        if (Environment.CurrentManagedThreadId == _thread)
            _entries.Add(entry);
    }
}
