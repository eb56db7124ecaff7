using System.Collections.Concurrent;

namespace Harborside.Server;

/// <summary>A rate limit with a token bucket for each group of callers, which is full at first and refills at a constant rate.</summary>
internal sealed class TokenBucket(int atOnce, double perSecond)
{
    private static readonly TimeSpan RemovalInterval = TimeSpan.FromMinutes(1);

    private readonly TimeSpan _refillTime = TimeSpan.FromSeconds(atOnce / perSecond);

    // When the bucket of each group will be full again, as a value of Now. Groups that aren't listed have full buckets.
    private readonly ConcurrentDictionary<string, TimeSpan> _fullAt = new();

    private long _lastRemoval = Environment.TickCount64;

    private static TimeSpan Now => TimeSpan.FromMilliseconds(Environment.TickCount64);

    /// <summary>Takes tokens from the buckets of all groups of the caller. Returns false if one of them hasn't enough.</summary>
    public bool TryTake(Caller caller, int amount = 1)
    {
        RemoveFull();
        return caller.Groups.All(group => TryTake(group, amount));
    }

    /// <summary>Whether one of the caller's groups has no token left.</summary>
    public bool IsUsedUp(Caller caller) =>
        caller.Groups.Any(group => _fullAt.GetValueOrDefault(group.Name) + GetCost(group, amount: 1) > Now + _refillTime);

    private bool TryTake(Group group, int amount)
    {
        var (now, cost) = (Now, GetCost(group, Math.Min(amount, atOnce)));
        var latest = now + _refillTime;
        while (true)
        {
            var isKnown = _fullAt.TryGetValue(group.Name, out var full);
            var after = (full > now ? full : now) + cost;
            if (after > latest)
                return false;
            if (isKnown ? _fullAt.TryUpdate(group.Name, after, full) : _fullAt.TryAdd(group.Name, after))
                return true;
        }
    }

    // How long the bucket needs to regain this many tokens.
    private TimeSpan GetCost(Group group, int amount) => TimeSpan.FromSeconds(amount / (perSecond * group.Share));

    private void RemoveFull()
    {
        var (now, last) = (Now, Interlocked.Read(ref _lastRemoval));
        if (now.TotalMilliseconds - last < RemovalInterval.TotalMilliseconds
            || Interlocked.CompareExchange(ref _lastRemoval, (long)now.TotalMilliseconds, last) != last)
        {
            return;
        }
        foreach (var entry in _fullAt.Where(entry => entry.Value <= now))
            _fullAt.TryRemove(entry);
    }
}
