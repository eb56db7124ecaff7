namespace Harborside.Game.Tests;

/// <summary>Collects what the test's own thread logs.</summary>
public sealed class LogCapture : IDisposable
{
    private readonly List<LogEntry> _entries = [];
    private readonly int _thread = Environment.CurrentManagedThreadId;

    public LogCapture() => Log.Logged += Add;

    public IReadOnlyList<LogEntry> Entries => _entries;

    /// <summary>All messages since the last call.</summary>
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
