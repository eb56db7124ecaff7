using Harborside.Game.Core;
using Harborside.Game.Persistence;

namespace Harborside.Game.CityLife;

/// <summary>Tracks when a type of balloon was last shown and collected, in minutes of play.</summary>
public sealed class WalkerBalloonData(
    StorageDictionary storage, WalkerBalloonProperties properties, WalkerBalloonGroupData group, GameState gameState) : IStorable
{
    private const string CollectedKey = "MinutesPlayedAtLastClick";
    private const string ShownKey = "MinutesPLayedAtLastShown";

    private long _minutesPlayedAtLastCollect = storage.Get(CollectedKey, 0L);
    private long _minutesPlayedAtLastShown = storage.Get(ShownKey, 0L);

    public WalkerBalloonProperties Properties => properties;

    public bool IsAvailable =>
        !group.IsFull
        && MinutesPlayed - _minutesPlayedAtLastCollect >= properties.CooldownAfterClickMinutes
        && MinutesPlayed - _minutesPlayedAtLastShown >= properties.CooldownAfterShowMinutes;

    private long MinutesPlayed => gameState.TotalMinutesPlayed.Value;

    public void Shown()
    {
        _minutesPlayedAtLastShown = MinutesPlayed;
        group.CurrentVisible++;
    }

    /// <summary>Called when a balloon that was shown has expired.</summary>
    public void Hidden() => group.CurrentVisible--;

    public void Collected() => _minutesPlayedAtLastCollect = MinutesPlayed;

    public StorageDictionary Serialize()
    {
        storage.Set(CollectedKey, _minutesPlayedAtLastCollect);
        storage.Set(ShownKey, _minutesPlayedAtLastShown);
        return storage;
    }
}
