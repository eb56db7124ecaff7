using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>Creates emergencies of one kind, decides on which islands they are possible, and counts how often they were played.</summary>
public abstract class BaseFriendEmergencyFactory : IStorable
{
    private const string PlayCountKey = "playCount";

    private readonly StorageDictionary _storage;
    private readonly XPLevel _xpLevel;

    protected BaseFriendEmergencyFactory(StorageDictionary storage, BaseFriendEmergencyProperties properties, Game game)
    {
        (_storage, Properties, _xpLevel, Game) = (storage, properties, game.XPLevel, game);
        PlayCount = storage.Get(PlayCountKey, 0);
        if (!HasMetUnlockRequirements)
            _xpLevel.LevelUpEvent += OnLevelUp;
    }

    /// <summary>Raised when the player reaches the level that unlocks this kind of emergency.</summary>
    public event Action? RequirementsChangedEvent;

    public BaseFriendEmergencyProperties Properties { get; }

    public FriendEmergencyType EventType => Properties.EventType;

    public int PlayCount { get; private set; }

    public bool HasMetUnlockRequirements => _xpLevel.LastRewardedLevel >= Properties.UnlockLevel;

    protected Game Game { get; }

    public bool CanStart(IslandsVisitingData data) => HasMetUnlockRequirements && data.VisitingFlags.Contains($"{EventType}");

    /// <summary>
    /// Whether the island has enough buildings or roads for this kind of emergency. Also checked for the player's own islands, where other
    /// players help.
    /// </summary>
    public abstract bool IsIslandCompatible(BaseIsland island);

    /// <summary>
    /// Creates the event and counts it as played. The caller starts it with <see cref="BaseFriendEmergencyEvent.StartIntroDialog"/>.
    /// </summary>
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

    /// <summary>Returns the game data of each building on the island.</summary>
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
