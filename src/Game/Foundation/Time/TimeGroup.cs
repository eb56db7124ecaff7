using Harborside.Game.Persistence;

namespace Harborside.Game.Foundation;

/// <summary>A clock that starts at 0 and is worked out from the trusted time whenever it is read.</summary>
internal sealed class TimeGroup(StorageDictionary storage) : IStorable
{
    private readonly long _baseTime = storage.Get("BaseTime", 0L);
    private readonly long _startTicks = storage.Get("StartTicks", AntiCheatDateTime.UtcNow.Ticks);

    public double Scale { get; } = storage.Get("Scale", 1.0);

    /// <summary>In seconds.</summary>
    public double GetTime() => (Scale * (AntiCheatDateTime.UtcNow.Ticks - _startTicks) + _baseTime) / TimeSpan.TicksPerSecond;

    public StorageDictionary Serialize()
    {
        storage.Set("BaseTime", _baseTime);
        storage.Set("StartTicks", _startTicks);
        storage.Set("Scale", Scale);
        return storage;
    }
}
