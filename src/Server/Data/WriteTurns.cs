namespace Harborside.Server;

/// <summary>
/// Lets households take turns in changing a database: only one change of each waits for the database at a time. Otherwise a household with many requests
/// would delay those of others by seconds.
/// </summary>
internal sealed class WriteTurns : IDisposable
{
    // Two households can have the same lock by chance, and then wait for each other too.
    private readonly AwaitedLock[] _locks = [.. Enumerable.Range(0, 1024).Select(_ => new AwaitedLock())];

    private readonly ThreadLocal<AwaitedLock?> _current = new();

    /// <summary>
    /// Hold this lock while a change of this thread waits or runs. It is a new one, for which nobody else waits, if the change is the server's own or comes
    /// from this computer.
    /// </summary>
    public AwaitedLock Current => _current.Value ?? new AwaitedLock();

    /// <summary>Counts all changes of this thread as those of the caller's household, until the result is disposed.</summary>
    public IDisposable Begin(Caller caller)
    {
        _current.Value = caller.IsLocal ? null : _locks[(uint)caller.Network.GetHashCode(StringComparison.Ordinal) % _locks.Length];
        return new Household(this);
    }

    public void Dispose() => _current.Dispose();

    private sealed class Household(WriteTurns turns) : IDisposable
    {
        public void Dispose() => turns._current.Value = null;
    }
}
