namespace Harborside.Server;

/// <summary>A lock whose holder can ask whether others wait for it.</summary>
internal sealed class AwaitedLock
{
    private readonly Lock _lock = new();
    private int _waitingCount;

    public bool IsAwaited => Volatile.Read(ref _waitingCount) > 0;

    /// <summary>Waits for the lock and takes it, until the result is disposed.</summary>
    public Lock.Scope Enter()
    {
        Interlocked.Increment(ref _waitingCount);
        var scope = _lock.EnterScope();
        Interlocked.Decrement(ref _waitingCount);
        return scope;
    }
}
