using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>Creates emergencies of one kind, decides on which islands they are possible, and counts how often they were played.</summary>
public abstract class BaseFriendEmergencyFactory : IStorable, IVisitingFlagsProvider
{
    private const string PlayCountKey = "playCount";

    private readonly StorageDictionary _storage;
    private readonly XPLevel _xpLevel;

    protected BaseFriendEmergencyFactory(StorageDictionary storage, BaseFriendEmergencyProperties properties, Game game)
    {
        _storage = storage;
        Properties = properties;
        _xpLevel = game.XPLevel;
        Game = game;
        PlayCount = storage.Get(PlayCountKey, 0);
        if (!HasMetUnlockRequirements)
            _xpLevel.LevelUpEvent += OnLevelUp;
    }

    /// <summary>Raised when the player reaches the level that unlocks this kind of emergency.</summary>
    public event Action? RequirementsChangedEvent;

    public BaseFriendEmergencyProperties Properties { get; }

    public FriendEmergencyType EventType => Properties.EventType;

    public bool IsEnabled => Properties.IsEnabled;

    public int DefaultWeight => Properties.DefaultWeight;

    public int PlayCount { get; private set; }

    public bool HasMetUnlockRequirements => _xpLevel.LastRewardedLevel >= Properties.UnlockLevel;

    protected Game Game { get; }

    public bool CanStart(IslandsVisitingData data) => IsEnabled && HasMetUnlockRequirements && data.HasVisitingFlagSet($"{EventType}");

    /// <summary>Whether the emergency can happen on an island of another player.</summary>
    public bool CanStartOnIsland(BaseIsland island) => IsIslandCompatible(island);

    /// <summary>Adds this kind of emergency if it is possible on one of the player's islands.</summary>
    public void AddVisitingDataFlags(IslandsManager islandsManager, List<string> flags)
    {
        if (!flags.Contains($"{EventType}") && islandsManager.Islands.Any(island => island.IsActive && IsIslandCompatible(island)))
            flags.Add($"{EventType}");
    }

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

    protected static bool HasEnoughBuildings(BaseIsland island, int minimum) => GetBuildings(island).Count() >= minimum;

    /// <summary>Whether the island has enough different kinds of buildings.</summary>
    protected static bool HasEnoughUniqueBuildings(BaseIsland island, int minimum) => GetBuildings(island).Distinct().Count() >= minimum;

    /// <summary>Whether there is enough road for vehicles or walkers of a type.</summary>
    protected static bool HasEnoughPaths(BaseIsland island, int minimum, WalkerType type) =>
        island.RoadsGrid.GetSpawnableIndices(type).Count >= minimum;

    private static IEnumerable<IGridTileProperties> GetBuildings(BaseIsland island) => island is VisitingIsland
        ? island.GridObjectCollection.VisitingBuildings.Select(building => building.Properties)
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
