using Harborside.Game.Persistence;

namespace Harborside.Game.Foundation;

/// <summary>
/// A clock that starts at 0 and is calculated from the trusted time. If that jumps back because the machine's clock was ahead for a while,
/// this clock continues from its last saved value, so that timers of the player don't start again.
/// </summary>
public sealed class TimeGroup(StorageDictionary storage) : IStorable
{
    private long _baseTime = storage.Get("BaseTime", 0L);
    private long _startTicks = storage.Get("StartTicks", AntiCheatDateTime.UtcNow.Ticks);

    /// <summary>How many times faster than the trusted time this clock runs.</summary>
    public double Scale { get; private set; } = storage.Get("Scale", 1.0);

    /// <summary>The time of this clock in seconds.</summary>
    public double GetTime() => GetTicks() / (double)TimeSpan.TicksPerSecond;

    /// <summary>Makes the clock faster from now on. It never runs slower than the trusted time.</summary>
    public void SetScale(double scale)
    {
        Rebase();
        Scale = Math.Max(1, scale);
    }

    public StorageDictionary Serialize()
    {
        Rebase();
        storage.Set("BaseTime", _baseTime);
        storage.Set("StartTicks", _startTicks);
        storage.Set("Scale", Scale);
        return storage;
    }

    private void Rebase()
    {
        _baseTime = GetTicks();
        _startTicks = AntiCheatDateTime.UtcNow.Ticks;
    }

    private long GetTicks()
    {
        var now = AntiCheatDateTime.UtcNow.Ticks;
        _startTicks = Math.Min(_startTicks, now);
        return (long)(Scale * (now - _startTicks)) + _baseTime;
    }
}
