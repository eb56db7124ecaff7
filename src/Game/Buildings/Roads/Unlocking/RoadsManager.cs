using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>Knows which kinds of road the player may lay, and which of them are still news.</summary>
public sealed class RoadsManager : IStorable
{
    private const string UnlockedRoadTypesKey = "UnlockedRoadTypes";
    private const string NewRoadTypesKey = "NewRoadTypes";

    private readonly StorageDictionary _storage;
    private readonly RoadsManagerProperties _properties;
    private readonly XPLevel _xpLevel;
    private RoadType _unlockedRoadTypes;
    private RoadType _newRoadTypes;

    public RoadsManager(StorageDictionary storage, RoadsManagerProperties properties, XPLevel xpLevel)
    {
        _storage = storage;
        _properties = properties;
        _xpLevel = xpLevel;
        _unlockedRoadTypes = storage.GetEnum(UnlockedRoadTypesKey, RoadType.None);
        _newRoadTypes = storage.GetEnum(NewRoadTypesKey, RoadType.None);
        xpLevel.LevelUpEvent += _ => UnlockByLevel();
        UnlockByLevel();
    }

    public event Action<RoadType>? RoadUnlockedEvent;

    public event Action? NewRoadTypesChangedEvent;

    public bool HasNewRoads => (_unlockedRoadTypes & _newRoadTypes) != RoadType.None;

    public bool IsRoadTypeUnlocked(RoadType roadType) => _unlockedRoadTypes.Contains(roadType);

    public bool IsNewRoadType(RoadType roadType) => _newRoadTypes.Contains(roadType);

    /// <summary>Whether the player had to, or will have to, reach a level for it. The level is -1 when none unlocks it.</summary>
    public bool TryGetUnlockLevel(RoadType roadType, out int unlockLevel)
    {
        unlockLevel = _properties.RoadUnlockPropertiesList.First(unlock => unlock.RoadType == roadType)?.UnlockLevel ?? -1;
        return unlockLevel > 1;
    }

    public IReadOnlyList<RoadType> GetRoadTypesUnlockedAtLevel(int level) =>
        [.. _properties.RoadUnlockPropertiesList.Where(unlock => unlock.UnlockLevel == level).Select(unlock => unlock.RoadType)];

    public void UnlockRoadType(RoadType roadType)
    {
        if (!roadType.IsBaseRoad())
        {
            Log.Error($"Cannot unlock a non base {nameof(RoadType)}: {roadType}");
            return;
        }
        if (IsRoadTypeUnlocked(roadType))
            return;
        _unlockedRoadTypes |= roadType;
        _newRoadTypes |= roadType;
        RoadUnlockedEvent?.Invoke(roadType);
        NewRoadTypesChangedEvent?.Invoke();
    }

    /// <summary>The player has chosen it once: it is no news any more.</summary>
    public void RoadTypeSeen(RoadType roadType)
    {
        if (!IsNewRoadType(roadType))
            return;
        _newRoadTypes &= ~roadType;
        NewRoadTypesChangedEvent?.Invoke();
    }

    public StorageDictionary Serialize()
    {
        _storage.SetEnum(UnlockedRoadTypesKey, _unlockedRoadTypes);
        _storage.SetEnum(NewRoadTypesKey, _newRoadTypes);
        return _storage;
    }

    private void UnlockByLevel()
    {
        foreach (var unlock in _properties.RoadUnlockPropertiesList)
        {
            if (_xpLevel.LastRewardedLevel < unlock.UnlockLevel || IsRoadTypeUnlocked(unlock.RoadType))
                continue;
            UnlockRoadType(unlock.RoadType);
            // What everybody has from the start is no news.
            if (unlock.UnlockLevel <= 1)
                RoadTypeSeen(unlock.RoadType);
        }
    }
}
