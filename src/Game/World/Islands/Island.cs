using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>One of the player's own islands, on which the player builds a town.</summary>
public sealed partial class Island : BaseIsland, IBuildingBuilderIsland, IRoadBuilderIsland, IExpansionIsland, INotificationProvider
{
    private const string IslandStateKey = "IslandState";
    private const string ExpansionsKey = "Expansions";
    private const string SpecialBuildingsManagerKey = "SpecialBuildingsManager";
    private const string WalkerBalloonSpawnerKey = "WalkerBalloonSpawner";
    private const string IslandCinematicKey = "IslandCinematic";

    // Nobody is called back for less.
    private const int CommercialBuildingsToNotify = 5;

    private readonly IslandProperties _properties;
    private readonly IslandDependencies _dependencies;
    private readonly GridObjectInitializationQueue<Island> _initializationQueue;
    private readonly SpecialBuildingManager _specialBuildingManager;
    private readonly List<StorageDictionary> _unreadableGridObjects = [];

    public Island(
        StorageDictionary storage, IslandSetup islandSetup, IslandProperties properties, IslandDependencies dependencies,
        PerformanceListener weatherPerformanceListener, PresentWalkerBalloonWaveController presentWalkerBalloonWaveController)
        : base(storage, islandSetup, dependencies, weatherPerformanceListener)
    {
        _properties = properties;
        _dependencies = dependencies;
        _initializationQueue = new GridObjectInitializationQueue<Island>(this);
        BuildingBuilder = new BuildingBuilder(this, dependencies.FeatureFlagProperties);
        RoadBuilder = new RoadBuilder(this, dependencies.PopupManager, dependencies.BuildingPropertiesList.RoadProperties);
        IslandState = new GlobalizedIslandState(storage.GetStorageDict(IslandStateKey), dependencies.GameState, $"{IslandId}");
        ExpansionManager = new ExpansionManager(
            storage.GetStorageDict(ExpansionsKey),
            islandSetup,
            new ExpansionBlockDependencies(
                IsometricGrid, dependencies.ExpansionCostManager, BuildingBuilder,
                dependencies.BuildingPropertiesList.ExpansionSignProperties,
                dependencies.PopupManager, dependencies.Balance, IsVisiting: false),
            dependencies.BuildingPropertiesList);
        CityAdvisor = new CityAdvisor(
            dependencies.GameState, dependencies.XPLevel, dependencies.PopupManager, dependencies.BuildingPropertiesList, ExpansionManager,
            CameraOperator, dependencies.FeatureFlagProperties);
        _specialBuildingManager = new SpecialBuildingManager(
            storage.GetStorageDict(SpecialBuildingsManagerKey), IsometricGrid, BuildingBuilder, GridObjectCollection,
            dependencies.BuildingPropertiesList);
        WalkerBalloonSpawner = new WalkerBalloonSpawner(
            storage.GetStorageDict(WalkerBalloonSpawnerKey), dependencies.WalkerBalloonSpawnerProperties, WalkerSpawnerManager,
            dependencies.TutorialIntermediary, presentWalkerBalloonWaveController, new WalkerBalloonDependencies(
                dependencies.Balance, dependencies.XPLevel, dependencies.GameState, dependencies.GameStats, dependencies.PopupManager,
                dependencies.RoutineRunner, dependencies.LiveOpsEventQueryManager, dependencies.PresentsEventManager, this));
        IslandCinematic = new IslandCinematic(storage.GetStorageDict(IslandCinematicKey));
        LoadLockState(storage);
        LoadGrid(storage);

        IsometricGrid.GridObjectAddedEvent += UpdateNeighbours;
        IsometricGrid.GridObjectRemovedEvent += UpdateNeighbours;
        RoadBuilder.RoadsAppliedEvent += FireRoadsChangedEvent;
        BoostGrid.BoostChangedEvent += index => (IsometricGrid.GetGridObject(index) as Building)?.UpdateBoostPercentage();
        ExpansionManager.ExpansionUnlockedEvent += OnExpansionUnlocked;

        _specialBuildingManager.PlaceBuildings(islandSetup);
        SceneryManager.PlaceScenery(
            IsometricGrid, BuildingBuilder, ExpansionManager, dependencies.BuildingPropertiesList, isVisiting: false);
        ExpansionManager.UpdateExpansionBlocks();
        WalkerSpawnerManager.SpawnRoadAgents(refresh: false);
        IslandState.CorrectIslandStatsIfNeeded(GridObjectCollection.CalculateIslandStats(IsActive ? properties.BaseHappiness : 0));
        dependencies.LocalNotificationManager.RegisterNotificationProvider(this);
    }

    public override bool IsActive => LockState is IslandLockState.Unlocked;

    public IslandState IslandState { get; }

    public ExpansionManager ExpansionManager { get; }

    IExpansionManager<IExpansionBlock> IExpansionIsland.ExpansionManager => ExpansionManager;

    public BuildingBuilder BuildingBuilder { get; }

    public RoadBuilder RoadBuilder { get; }

    public IReadOnlyList<Road> Roads => GridObjectCollection.Roads;

    public BoostGrid BoostGrid { get; } = new();

    public CityAdvisor CityAdvisor { get; }

    public WalkerBalloonSpawner WalkerBalloonSpawner { get; }

    public IslandCinematic IslandCinematic { get; }

    /// <summary>Where the portals of this island lead.</summary>
    public IEnumerable<IslandId> LinkedIslands =>
        GridObjectCollection.FindSpecialBuildings<PortalBuilding>().Select(portal => portal.UnlocksIslandId);

    public override bool IsAreaUnlocked(GridArea area) => ExpansionManager.IsAreaUnlocked(area);

    /// <summary>Tells when shops wait to be emptied.</summary>
    public IEnumerable<NotificationData> GetNotifications()
    {
        var conversions = GetWaits<ICurrencyConversionBuilding>(building => building.CurrencyConversionProcess);
        var profits = GetWaits<ICommercialBuilding>(
            building => building is ICurrencyConversionBuilding { CurrencyConversionProcess: not null }
                ? null
                : building.ProfitTimingProcess);
        if (profits.Count >= CommercialBuildingsToNotify && profits.Max() > 0)
            yield return Notify(NotificationId.CommercialBuildingsReady, profits.Max(), "notification_commercial_buildings_ready");
        if (conversions.Count > 0 && conversions.Max() > 0)
            yield return Notify(NotificationId.CurrencyConversionReady, conversions.Max(), "notification_currency_exchange_ready");

        List<double> GetWaits<T>(Func<T, ITimingProcess?> getProcess)
            where T : class, IBuilding =>
            [.. GridObjectCollection.FindBuildings<T>().Select(getProcess).OfType<ITimingProcess>().Select(process => process.TimeLeft)];

        static NotificationData Notify(NotificationId id, double secondsLeft, string key) =>
            new(id, NotificationChannelId.Profit, (int)Math.Max(300, secondsLeft + 60), Localization.Key(key));
    }

    protected override void Serialize(StorageDictionary storage)
    {
        base.Serialize(storage);
        SaveUnreadableGridObjects(storage.GetStorageDict(IsometricGridKey));
        storage.Set(WalkerBalloonSpawnerKey, WalkerBalloonSpawner);
        storage.Set(IslandStateKey, IslandState);
        storage.Set(ExpansionsKey, ExpansionManager);
        storage.Set(SpecialBuildingsManagerKey, _specialBuildingManager);
        storage.Set(IslandCinematicKey, IslandCinematic);
        SaveLockState(storage);
    }

    protected override void OnGridObjectRemoved(IGridObject gridObject)
    {
        base.OnGridObjectRemoved(gridObject);
        if (gridObject is Road road)
            _dependencies.GameStats.RoadRemoved(road);
    }

    private void UpdateNeighbours(IGridObject gridObject)
    {
        var neighbours = new List<IGridObject>();
        IsometricGrid.GetDirectNeighbours(gridObject.Area, neighbours);
        neighbours.ForEach(neighbour => neighbour.UpdateWithNeighbours());
    }

    private void OnExpansionUnlocked(IExpansionBlock block, Currency spent)
    {
        if (!spent.IsValid)
            return;
        _dependencies.GameStats.ExpansionsPurchased(spent);
        _dependencies.GameStats.ExpansionUnlocked(
            ExpansionManager.NumberOfBoughtExpansions, IslandId, ExpansionManager.NumberOfExpansionsWithBuildableTiles, spent);
    }
}
