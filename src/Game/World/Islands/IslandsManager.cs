using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>
/// Owns the player's islands and knows which island is shown: one of these, an event island, or an island of the player who is being
/// visited. No island is shown while the player is on the world map.
/// </summary>
public sealed partial class IslandsManager : IStorable
{
    public const string StorageKey = "IslandsManager";

    public static readonly IReadOnlyList<IslandId> InitiallyUnlockedIslands = [IslandId.IslandA];

    private const string WaveControllerKey = "PresentWalkerBalloonWaveController";
    private const string WeatherPerformanceKey = "WeatherSystemPerformanceListener";
    private const string LastOpenedIslandKey = "LastOpenedIsland";
    private const string HasPlayerOpenedIslandOverviewKey = "HasPlayerOpenedIslandOverview";

    private readonly StorageDictionary _storage;
    private readonly IReadOnlyList<IslandSetup> _islandSetups;
    private readonly IslandDependencies _dependencies;
    private readonly PresentWalkerBalloonWaveController _waveController;
    private readonly List<Island> _islands = [];

    public IslandsManager(
        StorageDictionary storage, IReadOnlyList<IslandSetup> islandSetups, IslandPropertiesList islandPropertiesList,
        IslandDependencies dependencies, PerformanceMonitor performanceMonitor)
    {
        _storage = storage;
        _islandSetups = islandSetups;
        _dependencies = dependencies;
        _waveController = new PresentWalkerBalloonWaveController(
            storage.GetStorageDict(WaveControllerKey), dependencies.BuildingDependencies.PresentsEventManager, dependencies.WalkerBalloonSpawnerProperties);
        WeatherSystemPerformanceListener = new PerformanceListener(storage.GetStorageDict(WeatherPerformanceKey));
        performanceMonitor.RegisterPerformanceListener(WeatherSystemPerformanceListener);
        LastOpenedIsland = storage.GetEnum(LastOpenedIslandKey, IslandId.IslandA);
        HasPlayerOpenedIslandOverview = storage.Get(HasPlayerOpenedIslandOverviewKey, false);
        foreach (var setup in islandSetups)
        {
            var properties = islandPropertiesList.GetProperties(setup.IslandId);
            AddIsland(setup, properties ?? throw new KeyNotFoundException($"There is no group of the type 'island' for {setup.IslandId}"));
        }
        IslandConnectionManager.Connect(_islands);

        // The player doesn't pay for these islands, so no currency is named.
        _islands.FindAll(island => InitiallyUnlockedIslands.Contains(island.IslandId) && island.LockState is IslandLockState.Locked)
            .ForEach(island => island.StartUnlocking(Currency.Invalid, instant: true));

        // Players who already know the world map start there.
        if (!HasPlayerOpenedIslandOverview && IslandsUnlocked <= 1)
            OpenIsland(IslandId.IslandA);
        TryCorrectTotalIslandStats();
    }

    public event Action<IslandId>? IslandUnlockedEvent;

    /// <summary>Raised when another island is shown; null means the world map.</summary>
    public event Action<BaseIsland?>? IslandChangedEvent;

    public event Action<IBuilding, IslandId>? BuildingAddedEvent;

    public event Action<IBuilding, IslandId>? BuildingRemovedEvent;

    /// <summary>Raised when an expansion is unlocked on any of the player's islands.</summary>
    public event Action? AnyExpansionUnlockedEvent;

    /// <summary>The player's own islands, including locked ones.</summary>
    public IReadOnlyList<Island> Islands => _islands;

    public BaseIsland? CurrentIsland { get; private set; }

    /// <summary>The last of the player's own islands that was shown.</summary>
    public IslandId LastOpenedIsland { get; private set; }

    /// <summary>
    /// Whether clouds still hide the island or map to which the player is going. Always false if the game runs without views.
    /// </summary>
    public bool IsTravelling { get; internal set; }

    /// <summary>Whether the player has ever left an island for the world map.</summary>
    public bool HasPlayerOpenedIslandOverview { get; private set; }

    public PerformanceListener WeatherSystemPerformanceListener { get; }

    public int IslandsUnlocked => _islands.Count(IsUnlocked);

    public int IslandsLocked => _islands.Count - IslandsUnlocked;

    public bool AllIslandsUnlocked => _islands.TrueForAll(IsUnlocked);

    /// <summary>Whether no expansion is for sale on any island.</summary>
    public bool HasUnlockedAllExpansions => !_islands.Exists(island => island.ExpansionManager.HasExpansionsLeft);

    public Island? GetIsland(IslandId islandId) => _islands.Find(island => island.IslandId == islandId);

    /// <summary>Opens one of the player's own islands, if it is unlocked. This ends a visit.</summary>
    public void OpenIsland(IslandId islandId)
    {
        if (GetIsland(islandId) is { IsActive: true } island)
            OpenIsland(island);
    }

    public void OpenIsland(BaseIsland island)
    {
        if (CurrentIsland == island)
            return;

        // During a visit, a click on a notification of the desktop can open one of the player's own islands.
        if (IsVisiting && island is not VisitingIsland)
            StopVisiting();
        CloseIslandPopups();
        CurrentIsland = island;
        island.OpenIsland();
        if (island is Island)
            LastOpenedIsland = island.IslandId;
        IslandChangedEvent?.Invoke(island);
    }

    /// <summary>Returns to the world map.</summary>
    public void CloseCurrentIsland()
    {
        if (CurrentIsland == null)
            return;
        CurrentIsland = null;
        HasPlayerOpenedIslandOverview = true;
        IslandChangedEvent?.Invoke(null);
    }

    public int GetTotalBuildingCount() => _islands.Sum(island => island.GridObjectCollection.Buildings.Count);

    /// <summary>The number of buildings of a kind on all islands.</summary>
    public int GetBuildingCount(string baseKey) => GetBuildingCount(building => building.Properties.BaseKey == baseKey);

    public int GetBuildingCount(string baseKey, BuildingObtainSource source) =>
        GetBuildingCount(building => building.Properties.BaseKey == baseKey && building.BuildingObtainSource == source);

    public int GetTotalLockedExpansionCount() => _islands.Sum(island => island.ExpansionManager.GetLockedExpansionCount());

    /// <summary>Whether the player can already build on this surface, or on one of several, on any island.</summary>
    public bool HasUnlockedSurfaceType(SurfaceType surfaceType) =>
        _islands.Exists(island => IsUnlocked(island) && island.ExpansionManager.HasUnlockedSurfaceType(surfaceType));

    /// <summary>Whether one of the unlocked islands has the right surface for a building, even if that land isn't bought yet.</summary>
    public bool HasGround(IBuildingProperties building) => FindIslandFor(building) is { IsActive: true };

    /// <summary>
    /// An island with the right surface for a building: an unlocked one if possible, otherwise one that the player can still unlock.
    /// </summary>
    public Island? FindIslandFor(IBuildingProperties building) =>
        _islands.FindAll(island => island.IsometricGrid.HasSurfaceType(building.SurfaceType)).MaxBy(static island => island.IsActive);

    /// <summary>The number of fully upgraded buildings, and how many different kinds they are.</summary>
    public (int UniqueCount, int Count) GetLeaderboardScoreComponents()
    {
        var baseKeys = _islands.SelectMany(static island => island.GetLeaderboardScoreComponents()).ToList();
        return (baseKeys.Distinct().Count(), baseKeys.Count);
    }

    public Island? FindUnlockedIsland(Func<Island, bool>? predicate = null) =>
        _islands.Find(island => IsUnlocked(island) && predicate?.Invoke(island) != false);

    /// <summary>The first building of a class on the player's unlocked islands that matches the condition, or null.</summary>
    public T? FindBuilding<T>(Func<T, bool>? predicate = null)
        where T : class, IBuilding =>
        _islands.FindAll(IsUnlocked).Select(island => island.GridObjectCollection.FindBuilding(predicate)).FirstOrDefault(found => found != null);

    public Walker? FindWalker(Func<Walker, bool> predicate) =>
        _islands.FindAll(IsUnlocked).Select(island => island.WalkerSpawnerManager.FindWalker(predicate)).FirstOrDefault(found => found != null);

    /// <summary>Corrects the totals of the game if they aren't the sums of those of the islands.</summary>
    public void TryCorrectTotalIslandStats()
    {
        var (population, housing, happiness, employees, jobs) =
            _islands.Aggregate(default(IslandStats), (sum, island) => sum + island.IslandState.Stats);
        _dependencies.GameState.CorrectGlobalIslandStatsIfNeeded(population, housing, happiness, employees, jobs);
    }

    public StorageDictionary Serialize()
    {
        _storage.Set(WaveControllerKey, _waveController);
        _storage.Set(WeatherPerformanceKey, WeatherSystemPerformanceListener);
        _storage.SetEnum(LastOpenedIslandKey, LastOpenedIsland);
        _storage.Set(HasPlayerOpenedIslandOverviewKey, HasPlayerOpenedIslandOverview);
        foreach (var island in _islands)
            _storage.Set(Island.GetIslandStorageKey(island.IslandId), island);
        return _storage;
    }

    private static bool IsUnlocked(Island island) => island.LockState is IslandLockState.Unlocked;

    private int GetBuildingCount(Func<IBuilding, bool> predicate) =>
        _islands.Sum(island => island.GridObjectCollection.GetBuildingCount(predicate));

    // Closes the popups for placing a building, drawing roads and upgrading, because they belong to the island that the player leaves. The
    // popups in front of them are closed too.
    private void CloseIslandPopups()
    {
        var popups = _dependencies.BuildingDependencies.PopupManager;
        var requests = popups.OpenedPopupRequests.SkipWhile(
            static request => request is not (BuildConfirmPopupRequest or RoadSelectionPopupRequest or UpgradeBuildingPopupRequest));
        foreach (var request in requests.Reverse().ToArray())
            popups.ClosePopup(request, instant: true);
    }

    private void AddIsland(IslandSetup setup, IslandProperties properties)
    {
        var island = new Island(
            _storage.GetStorageDict(Island.GetIslandStorageKey(setup.IslandId)), setup, properties, _dependencies, WeatherSystemPerformanceListener,
            _waveController);
        island.BuildingAddedEvent += (building, islandId) => BuildingAddedEvent?.Invoke(building, islandId);
        island.BuildingRemovedEvent += (building, islandId) => BuildingRemovedEvent?.Invoke(building, islandId);
        island.ExpansionManager.ExpansionUnlockedEvent += (_, _) => AnyExpansionUnlockedEvent?.Invoke();
        island.LockStateChangedEvent += OnLockStateChanged;
        island.CloseIntentEvent += _ =>
        {
            if (CurrentIsland == island)
                CloseCurrentIsland();
        };
        _islands.Add(island);
    }

    private void OnLockStateChanged(IslandId islandId, IslandLockState lockState)
    {
        if (lockState is IslandLockState.Unlocked)
            IslandUnlockedEvent?.Invoke(islandId);
    }
}
