using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.CityLife;

/// <summary>
/// Decides when walkers carry presents: in waves, counted from the start of the presents event. A wave ends early when the player has
/// collected enough presents. All islands share the waves.
/// </summary>
public sealed class PresentWalkerBalloonWaveController(
    StorageDictionary storage, IGameplayEventManager presentsEventManager, WalkerBalloonSpawnerProperties properties) : IStorable
{
    private const string WaveEndTimeKey = "WaveEndTime";
    private const string PresentsCollectedKey = "PresentsCollected";

    // Includes the pause after the wave.
    private DateTime _waveEndTime = AntiCheatDateTime.LimitEnd(
        storage.GetDateTime(WaveEndTimeKey, DateTime.MinValue),
        properties.PresentWaveDurationSeconds + properties.PresentWaveIntervalSeconds);
    private int _presentsCollected = storage.Get(PresentsCollectedKey, 0);

    public event Action? MaxPresentsInWaveCollectedEvent;

    public bool CanSpawnMoreBalloons()
    {
        if (!properties.PresentWaveEnabled
            || presentsEventManager is not { CurrentState: GameplayEventState.Enabled, StartTime: { } startTime })
            return false;
        var now = AntiCheatDateTime.UtcNow;
        var period = properties.PresentWaveDurationSeconds + properties.PresentWaveIntervalSeconds;
        var time = (now - startTime).TotalSeconds % period;
        if (now > _waveEndTime)
        {
            _presentsCollected = 0;
            _waveEndTime = now.AddSeconds(period - time);
        }
        return time < properties.PresentWaveDurationSeconds && _presentsCollected < properties.PresentWaveMaxCollect;
    }

    public void PresentCollected()
    {
        _presentsCollected++;
        if (_presentsCollected >= properties.PresentWaveMaxCollect)
            MaxPresentsInWaveCollectedEvent?.Invoke();
    }

    public StorageDictionary Serialize()
    {
        storage.Set(PresentsCollectedKey, _presentsCollected);
        storage.SetDateTime(WaveEndTimeKey, _waveEndTime);
        return storage;
    }
}
