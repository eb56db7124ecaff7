using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>When the player last collected friend points at each building of one friend.</summary>
public sealed class FriendBuildingInteractions(StorageDictionary storage) : IStorable
{
    private const string LastInteractionTimesKey = "LastInteractionTimes";

    // Future times come from a computer clock that was ahead. They are replaced by the present, so that the player doesn't wait longer.
    private readonly Dictionary<string, long> _lastInteractions = storage.GetDictionary<long>(LastInteractionTimesKey)
        .ToDictionary(last => last.Key, last => Math.Min(last.Value, AntiCheatDateTime.UtcNow.Ticks));

    public bool CanInteractWithBuilding(VisitingFriendBuilding building) =>
        !_lastInteractions.TryGetValue(building.UniqueIdentifier, out var last)
        || AntiCheatDateTime.UtcNow.Ticks - last > building.InteractionCooldown * TimeSpan.TicksPerSecond;

    public void SetLastInteractionTime(VisitingFriendBuilding building) =>
        _lastInteractions[building.UniqueIdentifier] = AntiCheatDateTime.UtcNow.Ticks;

    public StorageDictionary Serialize()
    {
        storage.Set(LastInteractionTimesKey, _lastInteractions);
        return storage;
    }
}
