using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>Knows when and where one kind of emergency can happen, and how often it has.</summary>
public abstract class BaseFriendEmergencyFactory : IStorable
{
    private const string PlayCountKey = "playCount";

    private readonly StorageDictionary _storage;
    private readonly BaseFriendEmergencyProperties _properties;
    private readonly XPLevel _xpLevel;

    protected BaseFriendEmergencyFactory(StorageDictionary storage, BaseFriendEmergencyProperties properties, Core.Game game)
    {
        (_storage, _properties, _xpLevel, Game) = (storage, properties, game.XPLevel, game);
        PlayCount = storage.Get(PlayCountKey, 0);
        if (!HasMetUnlockRequirements)
            _xpLevel.LevelUpEvent += OnLevelUp;
    }

    /// <summary>The player has become experienced enough.</summary>
    public event Action? RequirementsChangedEvent;

    public BaseFriendEmergencyProperties Properties => _properties;

    public FriendEmergencyType EventType => _properties.EventType;

    public int PlayCount { get; private set; }

    public bool HasMetUnlockRequirements => _xpLevel.LastRewardedLevel >= _properties.UnlockLevel;

    protected Core.Game Game { get; }

    public bool CanStart(IslandsVisitingData data) => HasMetUnlockRequirements && data.VisitingFlags.Contains($"{EventType}");

    /// <summary>Whether it has enough of what this kind is about. Also asked of the player's own islands, on which others help.</summary>
    public abstract bool IsIslandCompatible(BaseIsland island);

    /// <summary>Its beginning is up to the caller.</summary>
    public BaseFriendEmergencyEvent CreateAndStartEvent(Friend otherPlayer, VisitingIsland island)
    {
        PlayCount++;
        return CreateEvent(otherPlayer, island);
    }

    public StorageDictionary Serialize()
    {
        _storage.Set(PlayCountKey, PlayCount);
        return _storage;
    }

    /// <summary>What kinds of building stand there, one for each building.</summary>
    protected static IEnumerable<IGridTileProperties> GetBuildings(BaseIsland island) => island is VisitingIsland
        ? island.GridObjectCollection.GridObjects.OfType<VisitingBuilding>().Select(building => building.Properties)
        : island.GridObjectCollection.Buildings.Select(building => building.Properties);

    protected abstract BaseFriendEmergencyEvent CreateEvent(Friend otherPlayer, VisitingIsland island);

    private void OnLevelUp(int level)
    {
        if (!HasMetUnlockRequirements)
            return;
        _xpLevel.LevelUpEvent -= OnLevelUp;
        RequirementsChangedEvent?.Invoke();
    }
}
