using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>Knows which kinds of road the player may lay.</summary>
public sealed class RoadsManager(StorageDictionary storage) : IStorable
{
    private const string UnlockedRoadTypesKey = "UnlockedRoadTypes";

    private RoadType _unlockedRoadTypes = storage.GetEnum(UnlockedRoadTypesKey, RoadType.None);

    public bool IsRoadTypeUnlocked(RoadType type) => _unlockedRoadTypes.Contains(type);

    public void UnlockRoadType(RoadType type) => _unlockedRoadTypes |= type;

    public StorageDictionary Serialize()
    {
        storage.SetEnum(UnlockedRoadTypesKey, _unlockedRoadTypes);
        return storage;
    }
}
