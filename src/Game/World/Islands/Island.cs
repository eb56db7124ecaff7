using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>One of the player's own islands.</summary>
public sealed partial class Island : TownIsland, INotificationProvider
{
    private const string SpecialBuildingsManagerKey = "SpecialBuildingsManager";
    private const string WalkerBalloonSpawnerKey = "WalkerBalloonSpawner";
    private const string IslandCinematicKey = "IslandCinematic";

    // The minimum number of shops for which a notification is shown.
    private const int MinShopsForNotification = 5;

    private readonly IslandProperties _properties;
    private readonly IslandDependencies _dependencies;
    private readonly SpecialBuildingManager _specialBuildingManager;

    public Island(
        StorageDictionary storage, IslandSetup islandSetup, IslandProperties properties, IslandDependencies dependencies,
        PerformanceListener weatherPerformanceListener, PresentWalkerBalloonWaveController presentWalkerBalloonWaveController)
        : base(storage, islandSetup, dependencies, weatherPerformanceListener)
    {
        _properties = properties;
        _dependencies = dependencies;
        IslandState = new GlobalizedIslandState(storage.GetStorageDict(IslandStateKey), dependencies.GameState, $"{IslandId}");
        ExpansionManager = new ExpansionManager(storage.GetStorageDict(ExpansionsKey), islandSetup, LandDependencies);
        CityAdvisor = new CityAdvisor(
            dependencies.GameState, Services.PopupManager, dependencies.BuildingPropertiesList, dependencies.IsInShop, this,
            dependencies.FeatureFlagProperties);
        _specialBuildingManager = new SpecialBuildingManager(
            storage.GetStorageDict(SpecialBuildingsManagerKey), IsometricGrid, BuildingBuilder, GridObjectCollection,
            Services.GridTilePropertiesList);
        WalkerBalloonSpawner = new WalkerBalloonSpawner(
            storage.GetStorageDict(WalkerBalloonSpawnerKey), dependencies.WalkerBalloonSpawnerProperties, WalkerSpawnerManager,
            dependencies.TutorialIntermediary, presentWalkerBalloonWaveController, new WalkerBalloonDependencies(
                Services.Balance, Services.XPLevel, dependencies.GameState, dependencies.GameStats, Services.PopupManager,
                Services.RoutineRunner, Services.Sales, Services.PresentsEventManager, this));
        IslandCinematic = new IslandCinematic(storage.GetStorageDict(IslandCinematicKey));
        LoadLockState(storage);
        LoadGrid(storage);
        ExpansionManager.ExpansionUnlockedEvent += OnExpansionUnlocked;
        _specialBuildingManager.PlaceBuildings(islandSetup);
        FinishLoading();
        dependencies.LocalNotificationManager.RegisterNotificationProvider(this);
    }

    // The island brings its happiness when it is unlocked.
    protected override int BaseHappiness => IsActive ? _properties.BaseHappiness : 0;

    public override bool IsActive => LockState is IslandLockState.Unlocked;

    public override IslandState IslandState { get; }

    public override ExpansionManager ExpansionManager { get; }

    public CityAdvisor CityAdvisor { get; }

    public WalkerBalloonSpawner WalkerBalloonSpawner { get; }

    public IslandCinematic IslandCinematic { get; }

    /// <summary>The islands to which the portals of this island lead.</summary>
    public IEnumerable<IslandId> LinkedIslands =>
        GridObjectCollection.FindSpecialBuildings<PortalBuilding>().Select(portal => portal.UnlocksIslandId);

    public string NotificationPlace => $"{IslandId}";

    /// <summary>Notifications for the time when the profits of all shops are ready to be collected.</summary>
    public IEnumerable<NotificationData> GetNotifications()
    {
        var conversions = GetWaits<ICurrencyConversionBuilding>(building => building.CurrencyConversionProcess);
        var profits = GetWaits<ICommercialBuilding>(
            building => building is ICurrencyConversionBuilding { CurrencyConversionProcess: not null }
                ? null
                : building.ProfitTimingProcess);
        if (profits.Count >= MinShopsForNotification && profits.Max() > 0)
            yield return Notify(NotificationId.CommercialBuildingsReady, profits.Max(), "notification_commercial_buildings_ready");
        if (conversions.Count > 0 && conversions.Max() > 0)
            yield return Notify(NotificationId.CurrencyConversionReady, conversions.Max(), "notification_currency_exchange_ready");

        List<double> GetWaits<T>(Func<T, ITimingProcess?> getProcess)
            where T : class, IBuilding =>
            [.. GridObjectCollection.FindBuildings<T>().Select(getProcess).OfType<ITimingProcess>().Select(process => process.TimeLeft)];

        NotificationData Notify(NotificationId id, double secondsLeft, string key) =>
            new(id, NotificationChannelId.Profit, (int)Math.Max(300, secondsLeft + 60), Localization.Key(key));
    }

    public void ShowNotificationPlace(Game game) => game.IslandsManager.OpenIsland(IslandId);

    /// <summary>The name under which everything about an island is saved.</summary>
    public static string GetIslandStorageKey(IslandId islandId) => $"{islandId}";

    /// <summary>The base keys of all fully upgraded buildings.</summary>
    public IEnumerable<string> GetLeaderboardScoreComponents() =>
        GridObjectCollection.FindBuildings<Building>(static building => building.IsMaxLevel).Select(static building => building.Properties.BaseKey);

    protected override void Serialize(StorageDictionary storage)
    {
        base.Serialize(storage);
        storage.Set(WalkerBalloonSpawnerKey, WalkerBalloonSpawner);
        storage.Set(SpecialBuildingsManagerKey, _specialBuildingManager);
        storage.Set(IslandCinematicKey, IslandCinematic);
        SaveLockState(storage);
    }

    public override bool SupportsBuilding(IBuildingProperties properties) => properties is BuildingProperties;

    private void OnExpansionUnlocked(IExpansionBlock block, Currency spent)
    {
        if (!spent.IsValid)
            return;
        _dependencies.GameStats.ExpansionsPurchased(spent);
        _dependencies.GameStats.ExpansionUnlocked(
            ExpansionManager.NumberOfBoughtExpansions, IslandId, ExpansionManager.NumberOfExpansionsWithBuildableTiles, spent);
    }
}
