using Harborside.Game.Ads;
using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Device;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;

namespace Harborside.Game.Tests.Economy;

/// <summary>
/// The currencies, levels and popups of a game, without its islands. The balance is empty, and levels begin at 0, 100, 200 and 400
/// experience.
/// </summary>
internal sealed class TestEconomy : IDisposable
{
    private const string LevelData =
        """
        xpLevels.levelUpBonusCashRewardAdEnabled = true
        xpLevels.levelUpBonusCashRewardAdMultiplier = 1.5
        xpLevels.2.type = xpLevel
        xpLevels.2.level = 2
        xpLevels.2.xpNeeded = 100
        xpLevels.2.reward = [Cash,1000,Gold,1]
        xpLevels.0.type = xpLevel
        xpLevels.0.level = 0
        xpLevels.0.xpNeeded = 0
        xpLevels.0.reward = []
        xpLevels.1.type = xpLevel
        xpLevels.1.level = 1
        xpLevels.1.xpNeeded = 0
        xpLevels.1.reward = []
        xpLevels.3.type = xpLevel
        xpLevels.3.level = 3
        xpLevels.3.xpNeeded = 200
        xpLevels.3.reward = [Gold,5]
        xpLevels.4.type = xpLevel
        xpLevels.4.level = 4
        xpLevels.4.xpNeeded = 400
        xpLevels.4.reward = [Gold,5]
        """;

    /// <param name="seed">Makes random numbers the same in each run.</param>
    public TestEconomy(int? seed = null)
    {
        if (seed is { } known)
            GameRandom.Shared = new GameRandom(known);
        Levels = new XPLevelsProperties(Parse(LevelData).GetPropertyDictionary("xpLevels"), MultiplierProperties.CreateEmpty(), Buildings);
        Stats = new GameStats(new StorageDictionary());
        State = new GameState(new StorageDictionary(), Popups, new RoutineRunner("Test"), Stats);
        Balance = new Balance(new StorageDictionary(), Levels, Popups, Stats);
    }

    /// <summary>Changes the time and plays frames.</summary>
    public TestTime Time { get; } = new();

    public LogCapture Log { get; } = new();

    public BuildingPropertiesList Buildings { get; } = new([]);

    public XPLevelsProperties Levels { get; }

    public PopupManager Popups { get; } = new();

    public GameStats Stats { get; }

    public GameState State { get; }

    public Balance Balance { get; }

    /// <summary>The data that ships with the game.</summary>
    public static PropertyDictionary GameData => Parse(Resources.Content.ReadText("Properties/korv2.objects.properties")!);

    /// <summary>Parses a text that contains a single group.</summary>
    public static PropertyDictionary ParseGroup(string text) => Parse(text).Groups.First();

    public static PropertyDictionary Parse(string text) => PropertiesFileParser.ParsePropertyFileFormat(text.Split('\n'));

    public void Dispose()
    {
        Log.Dispose();
        Time.Dispose();
    }

    public XPLevel CreateLevel(StorageDictionary? storage = null, RewardedInterstitialAdsManager? ads = null) =>
        new(storage ?? new StorageDictionary(), Levels, Balance, State, Stats, Popups, ads ?? new RewardedInterstitialAdsManager());

    public CraneManager CreateCranes(StorageDictionary storage, Timing timing) =>
        new(storage, timing, Popups, new RoutineRunner("Game"), new LocalNotificationManager());

    /// <summary>A warehouse with two slots for sale, for 100 and 250.</summary>
    public BuildingWarehouseManager CreateWarehouse(StorageDictionary storage, BuildingPropertiesList? buildings = null) => new(
        storage, Balance, new BuildingWarehouseProperties(ParseGroup("buildingWarehouse.slotPrices = [100,250]")), Popups,
        new AccessoryIndexRegistrar(), buildings ?? Buildings);

    /// <summary>A speedup costs 10 gold for up to 5 minutes, and 40 gold for more.</summary>
    public SpeedupTerms CreateTerms(BaseVideoAdsManager videos, bool halfTimeEnabled = false) => new(
        Balance, new GoldCostBuckets(MultiplierProperties.CreateEmpty(), [(5, 10), (60, 40)]), CurrenciesSpentReason.UnitTest, videos,
        VideoSource.CheatMenu, VideoSource.CheatMenu, halfTimeEnabled);

    public void Earn(CurrencyType type, long value) => Balance.EarnCurrencies(new Currency(type, value), CurrenciesEarnedReason.UnitTest);
}
