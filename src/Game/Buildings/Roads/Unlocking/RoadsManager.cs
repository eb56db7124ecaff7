using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>Tracks which types of road the player has unlocked, and which of them are new.</summary>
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

    public event Action<RoadType>? RoadunlockedEvent;

    public event Action? NewRoadTypesChangedEvent;

    public bool HasNewRoads => (_unlockedRoadTypes & _newRoadTypes) != RoadType.None;

    public bool IsRoadTypeUnlocked(RoadType roadType) => _unlockedRoadTypes.Contains(roadType);

    public bool IsNewRoadType(RoadType roadType) => _newRoadTypes.Contains(roadType);

    /// <summary>
    /// Gets the level that unlocks a type of road, or -1. Returns false if the player has the type from the start or no level unlocks it.
    /// </summary>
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
        RoadunlockedEvent?.Invoke(roadType);
        NewRoadTypesChangedEvent?.Invoke();
    }

    /// <summary>Called when the player has selected a type. It no longer counts as new.</summary>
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
            // Types that every player has from the start don't count as new.
            if (unlock.UnlockLevel <= 1)
                RoadTypeSeen(unlock.RoadType);
        }
    }
}
