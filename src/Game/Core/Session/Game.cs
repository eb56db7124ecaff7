using Harborside.Game.Ads;
using Harborside.Game.Backend;
using Harborside.Game.Buildings;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game;

/// <summary>
/// One game session. It creates all managers, each with its own node of the save, saves them, and releases them at the end. Managers on
/// which many others depend are created here, in the order of their dependencies. Everything else is an <see cref="IGameFeature{TSelf}"/>,
/// found by reflection.
/// </summary>
public sealed partial class Game
{
    private readonly StorageController _storageController;
    private readonly StorageDictionary _storage;
    private readonly List<(string Key, IStorable Owner)> _stored = [];
    private readonly GameFeatures _features;

    /// <param name="storageController">Owns the save.</param>
    /// <param name="device">The settings and data of this machine.</param>
    /// <param name="forever">Servers and asset packs, which outlive the game.</param>
    /// <param name="islandSetups">The maps of all islands.</param>
    /// <param name="routineRunner">If the constructor fails, the caller has to release it.</param>
    public Game(
        StorageController storageController, Device.Device device, Forever forever,
        IReadOnlyList<IslandSetup> islandSetups, RoutineRunner routineRunner)
    {
        _storageController = storageController;
        _storage = storageController.GameRoot;
        GameRoutineRunner = routineRunner;
        GameServer = forever.GameServer;
        RequestableAssets = forever.RequestableAssets;
        _features = new GameFeatures(this, _storage);
        LocalNotificationManager = new LocalNotificationManager(device.Settings);
        FirstVersion = Keep("FirstVersion", _ => _storage.GetVersion("FirstVersion"));
        TutorialIntermediary = Keep("TutorialIntermediary", node => new TutorialIntermediary(node));
        Properties = Properties.Load(GameServer.PropertyOverrideProviders);
        Timing = Keep("Timing", node => new Timing(node));
        RewardDistributor = Keep("RewardDistributor", node => new RewardDistributor(node, Properties.BuildingPropertiesList));
        GameStats = Keep("GameStats", node => new GameStats(node));
        Balance = Keep("Balance", node => new Balance(node, Properties.XPLevelsProperties, PopupManager, GameStats));
        GameState = Keep("GameState", node => new GameState(node, PopupManager, GameRoutineRunner, GameStats));
        Ads = Keep("Ads", node => new Ads.Ads(
            node, Properties.Get<AdsProperties>(), Properties.FeatureFlagProperties, GameRoutineRunner, CriticalProcesses, PopupManager, GameStats));
        XPLevel = Keep("XPLevel", node => new XPLevel(
            node, Properties.XPLevelsProperties, Balance, GameState, GameStats, PopupManager, Ads.RewardedInterstitialLevelUpManager));
        RoadsManager = Keep("RoadsManager", node => new RoadsManager(node, Properties.RoadsManagerProperties, XPLevel));
        CurrencyConversionManager = Keep("CurrencyConversionManager", node => new CurrencyConversionManager(
            node, XPLevel, Properties.CurrencyConversionsProperties, GameRoutineRunner));
        CraneManager = Keep("CraneManager", node => new CraneManager(
            node, Timing, PopupManager, GameRoutineRunner, LocalNotificationManager));
        StorageWarningHandler = new StorageWarningHandler(PopupManager, storageController);
        BuildingWarehouseManager = Keep("BuildingWarehouseManager", node => new BuildingWarehouseManager(
            node, Balance, Properties.BuildingWarehouseProperties, PopupManager, AccessoryIndexRegistrar, Properties.BuildingPropertiesList));
        Trackers = Keep("Trackers", node => new Trackers(node, GameRoutineRunner, Properties, GameState));
        CurrenciesTrader = Keep("CurrenciesTrader", node => new CurrenciesTrader(
            node, Properties.CurrenciesTraderProperties, PopupManager, Balance, XPLevel, GameRoutineRunner, Properties.FeatureFlagProperties));
        DailyProgressManager = Keep("DailyProgressManager", node => new DailyProgressManager(
            node, GameRoutineRunner, Balance, XPLevel, PopupManager, VideoAdsManager, Trackers.DailyFirstAppOpenTracker,
            LocalNotificationManager, Properties.DailyProgressManagerProperties));
        StartingCurrenciesManager = Keep("StartingCurrenciesManager", node => new StartingCurrenciesManager(
            node, Properties.StartingCurrenciesProperties, Balance, PopupManager, device.LocalAbTestManager, TutorialIntermediary));
        ExpansionCostManager = Keep("ExpansionCostManager", node => new ExpansionCostManager(node, Properties.ExpansionCostProperties));
        IslandsManager = Keep(IslandsManager.StorageKey, node => new IslandsManager(
            node, islandSetups, Properties.IslandPropertiesList, IslandDependencies, PerformanceMonitor));
        BuildingsManager = Keep("BuildingsManager", node => new BuildingsManager(
            node, Balance, XPLevel, IslandsManager, BuildingWarehouseManager, Properties.BuildingPropertiesList,
            Properties.GoldCostBucketsProperties, Properties.FeatureFlagProperties, Sales));
        WorldMap = Keep("WorldMap", node => new WorldMap(node, IslandsManager, TutorialIntermediary));
        SpecialRewardDistributor = new SpecialRewardDistributor(
            Balance, XPLevel, CraneManager, RewardDistributor, () => EventIslands, RoadsManager, BuildingWarehouseManager);

        EarningsSaver.Subscribe(this);
        GameStats.CountSession(XPLevel.Level, Balance.GetValue(CurrencyType.Gold), IslandsManager.GetTotalBuildingCount());
    }

    /// <summary>The version of the program with which this game was begun.</summary>
    public QVBGameVersion FirstVersion { get; }

    public LegacyFeatureFlags LegacyFeatureFlags => field ??= new LegacyFeatureFlags(FirstVersion);

    public Properties Properties { get; }

    public GameServer GameServer { get; }

    public SocialLoginManager SocialLoginManager => field ??= new SocialLoginManager(GameServer.TavrinServer, PopupManager);

    public RequestableAssets RequestableAssets { get; }

    public TutorialIntermediary TutorialIntermediary { get; }

    /// <summary>Runs the routines of the session, and stops them at its end.</summary>
    public RoutineRunner GameRoutineRunner { get; }

    public CriticalProcesses CriticalProcesses { get; } = new();

    public PopupManager PopupManager { get; } = new();

    /// <summary>Restrict what the player can do during tutorials.</summary>
    public InputFilters InputFilters { get; } = new();

    public LocalNotificationManager LocalNotificationManager { get; }

    public Ads.Ads Ads { get; }

    /// <summary>The default source of rewarded videos.</summary>
    public BaseVideoAdsManager VideoAdsManager => Ads.VideoAds3Manager;

    public RewardedInterstitialAdsManager RewardedInterstitialAdsManager => Ads.RewardedInterstitialManager;

    public AccessoryIndexRegistrar AccessoryIndexRegistrar { get; } = new();

    /// <summary>The current discounts and bonuses.</summary>
    public ISales Sales => field ??= _features.Find<ISales>();

    private IEventIslands EventIslands => field ??= _features.Find<IEventIslands>();

    public PerformanceMonitor PerformanceMonitor { get; } = new();

    public Timing Timing { get; }

    public RewardDistributor RewardDistributor { get; }

    public GameStats GameStats { get; }

    public Balance Balance { get; }

    public GameState GameState { get; }

    public XPLevel XPLevel { get; }

    public RoadsManager RoadsManager { get; }

    public CurrencyConversionManager CurrencyConversionManager { get; }

    public CraneManager CraneManager { get; }

    public StorageWarningHandler StorageWarningHandler { get; }

    public BuildingWarehouseManager BuildingWarehouseManager { get; }

    public Trackers Trackers { get; }

    public CurrenciesTrader CurrenciesTrader { get; }

    public DailyProgressManager DailyProgressManager { get; }

    public StartingCurrenciesManager StartingCurrenciesManager { get; }

    public ExpansionCostManager ExpansionCostManager { get; }

    public IslandsManager IslandsManager { get; }

    public BuildingsManager BuildingsManager { get; }

    public WorldMap WorldMap { get; }

    public SpecialRewardDistributor SpecialRewardDistributor { get; }

    /// <summary>Any other feature of the game. It is created on first use.</summary>
    public T Get<T>()
        where T : class, IGameFeature<T> =>
        _features.Get<T>();

    /// <summary>Starts all features.</summary>
    public void Start()
    {
        StorageWarningHandler.ShowDamageNotice();
        _features.Start();
        GameServer.WebService.PullRequestCompletedEvent += OnServerReplied;
        OnServerReplied(GameServer.WebService.Properties);
    }

    /// <summary>The state of the store on this computer, which is kept when a new game begins.</summary>
    public StorageDictionary PurchaseRoot => _storageController.PurchaseRoot;

    /// <summary>Call this whenever the player has paid for, won or opened a random reward.</summary>
    /// <inheritdoc cref="StorageController.SaveSoon"/>
    public void SaveSoon() => _storageController.SaveSoon();

    public void ApplicationPaused(bool isPaused)
    {
        Trackers.ApplicationPaused(isPaused);
        LocalNotificationManager.ApplicationPaused(isPaused);
        Ads.ApplicationPaused(isPaused);
        _features.ApplicationPaused(isPaused);
    }

    /// <summary>Must be called after each save.</summary>
    public void OnSaved(bool isLeaving) => _features.OnSaved(_storageController, isLeaving);

    public void ApplicationQuit()
    {
        Trackers.ApplicationQuit();

        // A minimised game has already scheduled its notifications. If it did so again, the player would get those of the past a second time.
        if (Application.Current.IsPaused)
            return;
        LocalNotificationManager.ApplicationQuit();
        _features.ApplicationPaused(isPaused: true);
    }

    /// <summary>Writes the state of all managers into the save tree.</summary>
    public void Serialize()
    {
        foreach (var (key, owner) in _stored)
            _storage.Set(key, owner);
        _features.Serialize();
    }

    /// <summary>Ends the session: stops its routines first, and then unsubscribes from objects that outlive it.</summary>
    public void Release()
    {
        GameRoutineRunner.Release();
        GameServer.WebService.PullRequestCompletedEvent -= OnServerReplied;
        _features.Release();
        SocialLoginManager.Release();
        Ads.Release();
        StorageWarningHandler.Release();
    }

    private void OnServerReplied(IReadOnlyDictionary<string, string> reply)
    {
        if (UpdateNotice.IsAnnounced(reply))
            GameState.ShowUpdate(force: false);
    }

    // Creates a manager with its node of the save, and saves it there from now on.
    private T Keep<T>(string key, Func<StorageDictionary, T> build)
        where T : IStorable
    {
        var manager = build(_storage.GetStorageDict(key));
        _stored.Add((key, manager));
        return manager;
    }
}
