using System.Collections.Concurrent;

namespace Harborside.Server;

/// <summary>How much everybody may take: so much at once, and what he has taken grows back.</summary>
internal sealed class Allowance(int atOnce, int perSecond)
{
    private static readonly TimeSpan TimeToForget = TimeSpan.FromMinutes(1);

    // When each will have all of it again.
    private readonly ConcurrentDictionary<string, TimeSpan> _full = new();

    private long _lastForgotten = Environment.TickCount64;

    public bool TryTake(string who, int amount = 1)
    {
        var now = TimeSpan.FromMilliseconds(Environment.TickCount64);
        Forget(now);
        var cost = TimeSpan.FromSeconds((double)Math.Min(amount, atOnce) / perSecond);
        var latest = now + TimeSpan.FromSeconds((double)atOnce / perSecond);
        while (true)
        {
            var isKnown = _full.TryGetValue(who, out var full);
            var after = (full > now ? full : now) + cost;
            if (after > latest)
                return false;
            if (isKnown ? _full.TryUpdate(who, after, full) : _full.TryAdd(who, after))
                return true;
        }
    }

    private void Forget(TimeSpan now)
    {
        var last = Interlocked.Read(ref _lastForgotten);
        if (now.TotalMilliseconds - last < TimeToForget.TotalMilliseconds
            || Interlocked.CompareExchange(ref _lastForgotten, (long)now.TotalMilliseconds, last) != last)
        {
            return;
        }
        foreach (var entry in _full.Where(entry => entry.Value <= now))
            _full.TryRemove(entry);
    }
}
