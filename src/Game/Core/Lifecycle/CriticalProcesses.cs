namespace Harborside.Game.Core;

/// <summary>Keeps track of work that a restart of the session must not interrupt, such as an ad that is being shown.</summary>
public sealed class CriticalProcesses
{
    private readonly List<object> _processes = [];

    /// <summary>Raised when the first process has begun or the last one has ended.</summary>
    public event Action? HasProcessChangedEvent;

    public bool HasCriticalProcess => _processes.Count > 0;

    public void RegisterCriticalProcess(object process)
    {
        _processes.Add(process);
        if (_processes.Count == 1)
            HasProcessChangedEvent?.Invoke();
    }

    public void UnregisterCriticalProcess(object process)
    {
        if (_processes.Remove(process) && _processes.Count == 0)
            HasProcessChangedEvent?.Invoke();
    }
}
