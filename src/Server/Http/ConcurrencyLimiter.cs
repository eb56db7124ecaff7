namespace Harborside.Server;

/// <summary>
/// Limits how many callers are inside at the same time, in all and of each group. Others wait until there is a place for them. Networks take
/// turns, so that many callers of one network don't delay those of others.
/// </summary>
public class ConcurrencyLimiter(int atOnce, int ofEach)
{
    private readonly Lock _lock = new();
    private readonly Dictionary<string, int> _inside = [];

    // By network. The first network has waited longest since the last caller of it was let in.
    private readonly OrderedDictionary<string, List<Guest>> _waiting = [];
    private int _count;

    /// <returns>His place, until it is disposed.</returns>
    public async Task<IDisposable> EnterAsync(Caller caller, CancellationToken end)
    {
        var guest = new Guest(this, caller);
        lock (_lock)
        {
            if (TryLetIn(guest))
                return guest;
            if (!_waiting.TryAdd(caller.Network, [guest]))
                _waiting[caller.Network].Add(guest);
        }
        try
        {
            await guest.Turn.Task.WaitAsync(end);
            return guest;
        }
        catch (OperationCanceledException)
        {
            lock (_lock)
            {
                if (!TryStopWaiting(guest))
                    Leave(guest);
            }
            throw;
        }
    }

    /// <summary>Null when he would have to wait.</summary>
    public IDisposable? TryEnter(Caller caller)
    {
        var guest = new Guest(this, caller);
        lock (_lock)
            return TryLetIn(guest) ? guest : null;
    }

    /// <summary>Asked whenever there may be a place for him.</summary>
    protected virtual IEnumerable<Group> GetGroups(Caller caller) => caller.Groups;

    private void LetIn()
    {
        for (var index = 0; index < _waiting.Count && _count < atOnce;)
        {
            var (network, guests) = _waiting.GetAt(index);

            // The limit of one player may be reached, but not that of others at the same address. Only the first request of each player is
            // tried, because the lock is held meanwhile and thousands may wait.
            if (guests.DistinctBy(guest => guest.Player).FirstOrDefault(TryLetIn) is not { } next)
            {
                index++;
                continue;
            }
            guests.Remove(next);
            _waiting.RemoveAt(index);
            if (guests.Count > 0)
                _waiting.Add(network, guests);
            next.Turn.SetResult();
        }
    }

    // Returns false when the guest has been let in meanwhile.
    private bool TryStopWaiting(Guest guest)
    {
        if (!_waiting.TryGetValue(guest.Caller.Network, out var guests) || !guests.Remove(guest))
            return false;
        if (guests.Count == 0)
            _waiting.Remove(guest.Caller.Network);
        return true;
    }

    private bool TryLetIn(Guest guest)
    {
        guest.Groups = [.. GetGroups(guest.Caller)];

        // A group that has places already gets at most half of those that are left, which leaves one for the next group that has none.
        var left = atOnce - _count;
        var most = Math.Min(ofEach, left - (left / 2));
        if (left == 0 || guest.Groups.Exists(group => _inside.GetValueOrDefault(group.Name) >= most * group.Share))
            return false;
        _count++;
        foreach (var group in guest.Groups)
            _inside[group.Name] = _inside.GetValueOrDefault(group.Name) + 1;
        return true;
    }

    private void Leave(Guest guest)
    {
        lock (_lock)
        {
            _count--;
            foreach (var group in guest.Groups)
            {
                if (--_inside[group.Name] == 0)
                    _inside.Remove(group.Name);
            }
            LetIn();
        }
    }

    private sealed class Guest(ConcurrencyLimiter limiter, Caller caller) : IDisposable
    {
        public Caller Caller => caller;

        /// <summary>The name of the last group, which differs between players at the same address.</summary>
        public string Player { get; } = caller.Groups is [.., var last] ? last.Name : "";

        public List<Group> Groups { get; set; } = [];

        public TaskCompletionSource Turn { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);

        public void Dispose() => limiter.Leave(this);
    }
}
