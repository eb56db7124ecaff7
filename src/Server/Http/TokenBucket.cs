using System.Collections.Concurrent;

namespace Harborside.Server;

/// <summary>How much everybody may take: so much at once, and what he has taken grows back.</summary>
internal sealed class TokenBucket(int atOnce, double perSecond)
{
    private static readonly TimeSpan TimeToForget = TimeSpan.FromMinutes(1);

    private readonly TimeSpan _whole = TimeSpan.FromSeconds(atOnce / perSecond);

    // When each will have all of it again.
    private readonly ConcurrentDictionary<string, TimeSpan> _full = new();

    private long _lastForgotten = Environment.TickCount64;

    private static TimeSpan Now => TimeSpan.FromMilliseconds(Environment.TickCount64);

    /// <summary>Whether each of his groups had that much left.</summary>
    public bool TryTake(Caller caller, int amount = 1)
    {
        Forget();
        return caller.Groups.All(group => TryTake(group, amount));
    }

    /// <summary>Whether one of his groups has none left.</summary>
    public bool IsUsedUp(Caller caller) =>
        caller.Groups.Any(group => _full.GetValueOrDefault(group.Name) + GetCost(group, amount: 1) > Now + _whole);

    private bool TryTake(Group group, int amount)
    {
        var (now, cost) = (Now, GetCost(group, Math.Min(amount, atOnce)));
        var latest = now + _whole;
        while (true)
        {
            var isKnown = _full.TryGetValue(group.Name, out var full);
            var after = (full > now ? full : now) + cost;
            if (after > latest)
                return false;
            if (isKnown ? _full.TryUpdate(group.Name, after, full) : _full.TryAdd(group.Name, after))
                return true;
        }
    }

    // How long it takes to grow.
    private TimeSpan GetCost(Group group, int amount) => TimeSpan.FromSeconds(amount / (perSecond * group.Share));

    private void Forget()
    {
        var (now, last) = (Now, Interlocked.Read(ref _lastForgotten));
        if (now.TotalMilliseconds - last < TimeToForget.TotalMilliseconds
            || Interlocked.CompareExchange(ref _lastForgotten, (long)now.TotalMilliseconds, last) != last)
        {
            return;
        }
        foreach (var entry in _full.Where(entry => entry.Value <= now))
            _full.TryRemove(entry);
    }
}
