namespace Harborside.Server;

/// <summary>
/// Lets so many in at once, and fewer of each group: a crowd doesn't keep others waiting. Who finds no place waits until he can have one.
/// </summary>
public class Queue(int atOnce, int ofEach)
{
    private readonly Lock _lock = new();
    private readonly Dictionary<string, int> _inside = [];
    private readonly LinkedList<Guest> _waiting = [];
    private int _count;

    /// <returns>His place, until it is disposed.</returns>
    public async Task<IDisposable> EnterAsync(Caller caller, CancellationToken end)
    {
        var guest = new Guest(this, caller);
        lock (_lock)
        {
            _waiting.AddLast(guest);
            LetIn();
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
                if (!_waiting.Remove(guest))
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

    // Those who have waited longest are asked first.
    private void LetIn()
    {
        for (var (node, next) = (_waiting.First, _waiting.First?.Next); node != null && _count < atOnce; (node, next) = (next, next?.Next))
        {
            if (!TryLetIn(node.Value))
                continue;
            _waiting.Remove(node);
            node.Value.Turn.SetResult();
        }
    }

    private bool TryLetIn(Guest guest)
    {
        guest.Groups = [.. GetGroups(guest.Caller)];

        // Whoever has places already gets no more than half of those that are left: there is one for the next who has none.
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

    private sealed class Guest(Queue queue, Caller caller) : IDisposable
    {
        public Caller Caller => caller;

        public List<Group> Groups { get; set; } = [];

        public TaskCompletionSource Turn { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);

        public void Dispose() => queue.Leave(this);
    }
}
