using Harborside.Game.Analytics;
using Harborside.Game.Persistence;

namespace Harborside.Game.Core;

/// <summary>How long the player was online, offline and away, in seconds since the beginning of the game.</summary>
public sealed class ConnectionTimes(StorageDictionary storage)
{
    private static readonly Dictionary<NetworkConnectionState, string> Keys = new()
    {
        [NetworkConnectionState.Online] = "OnlineTime",
        [NetworkConnectionState.Offline] = "OfflineTime",
        [NetworkConnectionState.Background] = "BackgroundTime",
        [NetworkConnectionState.Undetermined] = "UndeterminedTime",
    };

    private readonly Dictionary<NetworkConnectionState, long> _seconds = Keys.ToDictionary(entry => entry.Key, entry => storage.Get(entry.Value, 0L));
    private DateTime _lastReport = AntiCheatDateTime.UtcNow;

    /// <summary>Counts the time since the last report for this state.</summary>
    public void Track(NetworkConnectionState state)
    {
        var now = AntiCheatDateTime.UtcNow;
        _seconds[state] += (long)(now - _lastReport).TotalSeconds;
        _lastReport = now;
        UserProperties.SetTrackedTimeUserProperties(_seconds[NetworkConnectionState.Online], _seconds[NetworkConnectionState.Offline]);
    }

    public void Serialize()
    {
        foreach (var (state, key) in Keys)
            storage.Set(key, _seconds[state]);
    }
}
