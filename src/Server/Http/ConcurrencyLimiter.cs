namespace Harborside.Server;

/// <summary>
/// Limits how many requests or connections are active at the same time, in all and for each group of callers. Others wait. Networks take
/// turns, so that many callers of one network don't delay those of others. All IPv6 networks that one customer can have take turns as one.
/// </summary>
public class ConcurrencyLimiter(int atOnce, int ofEach)
{
    private readonly Lock _lock = new();
    private readonly Dictionary<string, int> _countsByGroup = [];

    // By the customer's network. The first network has waited longest since one of its callers was admitted.
    private readonly OrderedDictionary<string, List<Visit>> _waiting = [];
    private int _count;

    /// <summary>Waits until the caller is admitted.</summary>
    /// <returns>Dispose it when the request has ended, to admit the next caller.</returns>
    public async Task<IDisposable> EnterAsync(Caller caller, CancellationToken end)
    {
        var visit = new Visit(this, caller);
        lock (_lock)
        {
            if (TryAdmit(visit))
                return visit;
            if (!_waiting.TryAdd(caller.CustomerNetwork, [visit]))
                _waiting[caller.CustomerNetwork].Add(visit);
        }
        try
        {
            await visit.Turn.Task.WaitAsync(end);
            return visit;
        }
        catch (OperationCanceledException)
        {
            lock (_lock)
            {
                if (!TryStopWaiting(visit))
                    Leave(visit);
            }
            throw;
        }
    }

    /// <summary>Like <see cref="EnterAsync"/>, but returns null if the caller would have to wait.</summary>
    public IDisposable? TryEnter(Caller caller)
    {
        var visit = new Visit(this, caller);
        lock (_lock)
            return TryAdmit(visit) ? visit : null;
    }

    /// <summary>The groups that count the caller. They are determined again at each attempt to admit the caller, because they can change.</summary>
    protected virtual IEnumerable<Group> GetGroups(Caller caller) => caller.Groups;

    private void AdmitWaiting()
    {
        for (var index = 0; index < _waiting.Count && _count < atOnce;)
        {
            var (network, visits) = _waiting.GetAt(index);

            // The limit of one player may be reached, but not that of others at the same address. Only the first request of each player is
            // tried, because the lock is held meanwhile and thousands may wait.
            if (visits.DistinctBy(visit => (visit.Caller.Network, visit.Player)).FirstOrDefault(TryAdmit) is not { } next)
            {
                index++;
                continue;
            }
            visits.Remove(next);
            _waiting.RemoveAt(index);

            // Smaller networks in it can belong to other customers, so they take turns too: those that have most groups in common with the admitted
            // caller come last.
            if (visits.Count > 0)
                _waiting.Add(network, [.. visits.OrderBy(visit => visit.Caller.Groups.Count(next.Caller.Groups.Contains))]);
            next.Turn.SetResult();
        }
    }

    // Returns false if the caller has been admitted meanwhile.
    private bool TryStopWaiting(Visit visit)
    {
        if (!_waiting.TryGetValue(visit.Caller.CustomerNetwork, out var visits) || !visits.Remove(visit))
            return false;
        if (visits.Count == 0)
            _waiting.Remove(visit.Caller.CustomerNetwork);
        return true;
    }

    private bool TryAdmit(Visit visit)
    {
        visit.Groups = [.. GetGroups(visit.Caller)];

        // A group with active callers gets at most half of the free places, so that one stays free for the next group without any.
        var left = atOnce - _count;
        var maxOfGroup = Math.Min(ofEach, left - (left / 2));
        if (left == 0 || visit.Groups.Exists(group => _countsByGroup.GetValueOrDefault(group.Name) >= maxOfGroup * group.Share))
            return false;
        _count++;
        foreach (var group in visit.Groups)
            _countsByGroup[group.Name] = _countsByGroup.GetValueOrDefault(group.Name) + 1;
        return true;
    }

    private void Leave(Visit visit)
    {
        lock (_lock)
        {
            _count--;
            foreach (var group in visit.Groups)
            {
                if (--_countsByGroup[group.Name] == 0)
                    _countsByGroup.Remove(group.Name);
            }
            AdmitWaiting();
        }
    }

    private sealed class Visit(ConcurrencyLimiter limiter, Caller caller) : IDisposable
    {
        public Caller Caller => caller;

        /// <summary>The name of the last group, which differs between players at the same address.</summary>
        public string Player { get; } = caller.Groups is [.., var last] ? last.Name : "";

        public List<Group> Groups { get; set; } = [];

        public TaskCompletionSource Turn { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);

        public void Dispose() => limiter.Leave(this);
    }
}
