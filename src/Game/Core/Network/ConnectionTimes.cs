using Harborside.Game.Persistence;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Core;

/// <summary>Counts how long the player has been online, offline or away since the game was begun, in seconds.</summary>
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

    /// <summary>Adds the time since the last call to the time in this state.</summary>
    public void Track(NetworkConnectionState state)
    {
        var now = AntiCheatDateTime.UtcNow;
        if (_seconds.ContainsKey(state))
            _seconds[state] += (long)(now - _lastReport).TotalSeconds;
        else
            Log.Warning($"{nameof(NetworkConnectionState)} '{state}' is not being tracked");
        _lastReport = now;
        UserProperties.SetTrackedTimeUserProperties(_seconds[NetworkConnectionState.Online], _seconds[NetworkConnectionState.Offline]);
    }

    public void Serialize()
    {
        foreach (var (state, key) in Keys)
            storage.Set(key, _seconds[state]);
    }
}
