using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Ads;
using Harborside.Game.Buildings;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Tests.Economy;
using Harborside.Game.Tests.LiveOps;
using Harborside.Game.Tests.Tutorial;
using Harborside.Game.World;

namespace Harborside.Game.Tests.World;

/// <summary>Two small islands of a rich player, with the real game data. Saves are converted to text and back, as in a file.</summary>
internal sealed class TestWorld : IDisposable
{
    /// <summary>
    /// Two expansions of meadow, of which the player owns the left one, and two of sea with a portal to the other island.
    /// </summary>
    private const string HomeMap =
        """
        island = IslandA
        name = home
        version = 0
        [ground]
        GGGGGGGG GGGGGGGG
        GGGGGGGG GGGGGGGG
        GGGGGGGG GGGGrrrr
        GGGGGGGG GGGGrrrr
        GGGGGGGG GGGGrrrr
        GGGGGGGG GGGGrrrr
        GGGGGGGG GGGGGGGG
        BBBBBBBB GGGGGGGG

        WWWWWWWW WWWWWWWW
        WWWWWWWW WWWWWWWW
        WWWWWWWW WWWWWWWW
        WWWWWWWW WWWWWWWW
        WWWWWWWW WWWWWWWW
        WWWWWWWW WWWWWWWW
        wwwwwwww wwwwwwww
        ........ ........
        [land]
        start    sale20*
        sale2    free2
        [places]
        portTarry 3,11
        """;

    private const string AwayMap =
        """
        island = IslandB
        name = away
        version = 0
        [ground]
        BBBBBBBB BBBBBBBB BBBBBBBB
        BBBBBBBB BBBBBBBB BBBBBBBB
        BBBBBBBB BBBBBBBB BBBBBBBB
        BBBBBBBB BBBBBBBB BBBBBBBB
        BBBBBBBB BBBBBBBB BBBBBBBB
        BBBBBBBB BBBBBBBB BBBBBBBB
        BBBBBBBB BBBBBBBB BBBBBBBB
        BBBBBBBB BBBBBBBB BBBBBBBB
        [land]
        portal4  portal4  sale4
        [places]
        portSpares 4,4
        """;

    private static readonly Lazy<Properties> GameData = new(() => Properties.Load(new PropertyOverrideProviders([])));

    private readonly RoutineRunner _routineRunner;

    /// <param name="setups">The islands, if the two small ones don't suit the test.</param>
    /// <param name="seed">The seed for random numbers, if the test needs the same ones each time.</param>
    public TestWorld(IReadOnlyList<IslandSetup>? setups = null, int? seed = null)
    {
        Economy = new TestEconomy(seed);
        Notifications = new LocalNotificationManager();
        Setups = setups ?? [IslandSetupReader.Read("home", HomeMap), IslandSetupReader.Read("away", AwayMap)];
        _routineRunner = new RoutineRunner("Test");
        Timing = new Timing(new StorageDictionary());
        Level = Economy.CreateLevel();
        Costs = new ExpansionCostManager(new StorageDictionary(), Properties.ExpansionCostProperties);
        Economy.Earn(CurrencyType.Cash, 1_000_000);
        Economy.Earn(CurrencyType.Gold, 1000);
        Islands = CreateIslands(new StorageDictionary());
    }

    public TestEconomy Economy { get; }

    public Properties Properties => GameData.Value;

    public Timing Timing { get; }

    public XPLevel Level { get; }

    public ExpansionCostManager Costs { get; }

    public LocalNotificationManager Notifications { get; }

    public CraneManager Cranes { get; private set; }

    public BuildingWarehouseManager Warehouse { get; private set; }

    internal ManualEventManager Presents { get; } = new();

    internal NoSales Sales { get; } = new();

    /// <summary>The maps of the islands. A change applies after <see cref="Reload"/>.</summary>
    public IReadOnlyList<IslandSetup> Setups { get; set; }

    public IslandsManager Islands { get; private set; }

    public Island Home => Islands.GetIsland(IslandId.IslandA)!;

    public Island Away => Islands.GetIsland(IslandId.IslandB)!;

    /// <summary>Saves the game and loads it again.</summary>
    public void Reload(Action<StorageDictionary>? change = null)
    {
        var storage = Save();
        change?.Invoke(storage);
        Islands = CreateIslands(storage);
    }

    public StorageDictionary Save()
    {
        Assert.True(StorageController.StringToStorage(StorageController.StorageToString(Islands.Serialize()), out var storage));
        return storage;
    }

    public void Dispose() => Economy.Dispose();

    [MemberNotNull(nameof(Cranes), nameof(Warehouse))]
    private IslandsManager CreateIslands(StorageDictionary storage)
    {
        var buildings = Properties.BuildingPropertiesList;
        Cranes = new CraneManager(new StorageDictionary(), Timing, Economy.Popups, _routineRunner, new LocalNotificationManager());
        Cranes.AddCranes(2);
        Warehouse = Economy.CreateWarehouse(new StorageDictionary(), buildings);
        var trader = new CurrenciesTrader(
            new StorageDictionary(), Properties.CurrenciesTraderProperties, Economy.Popups, Economy.Balance, Level, _routineRunner,
            Properties.FeatureFlagProperties);
        var dependencies = new BuildingDependencies
        {
            RoutineRunner = _routineRunner,
            Timing = Timing,
            Balance = Economy.Balance,
            XPLevel = Level,
            GameStats = Economy.Stats,
            PopupManager = Economy.Popups,
            AccessoryIndexRegistrar = new AccessoryIndexRegistrar(),
            CraneManager = Cranes,
            Sales = Sales,
            GoldCostBucketsProperties = Properties.GoldCostBucketsProperties,
            CurrencyConversionManager = new CurrencyConversionManager(
                new StorageDictionary(), Level, Properties.CurrencyConversionsProperties, _routineRunner),
            VideoAds2Manager = new BaseVideoAdsManager(),
            CutTimeInHalfProperties = Properties.FeatureFlagProperties,
            BuildingWarehouseManager = Warehouse,
            PresentsEventManager = Presents,
            CurrenciesTrader = trader,
            BuildingPropertiesList = buildings,
            GridTilePropertiesList = buildings,
        };
        return new IslandsManager(
            storage,
            Setups,
            Properties.IslandPropertiesList,
            new IslandDependencies
            {
                BuildingDependencies = dependencies,
                BuildingPropertiesList = buildings,
                IsInShop = building => building.IsUnlocked(Level.Level),
                FeatureFlagProperties = Properties.FeatureFlagProperties,
                WalkerPropertiesList = Properties.WalkerPropertiesList,
                WalkerBalloonSpawnerProperties = Properties.WalkerBalloonSpawnerProperties,
                WeatherManagerProperties = Properties.WeatherManagerProperties,
                GameState = Economy.State,
                GameStats = Economy.Stats,
                LocalNotificationManager = Notifications,
                ExpansionCostManager = Costs,
                TutorialIntermediary = new TestTutorials().Intermediary,
            },
            new PerformanceMonitor());
    }
}
