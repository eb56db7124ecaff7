using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game;

/// <summary>The services that islands and their buildings get from the game.</summary>
public sealed partial class Game
{
    /// <summary>The services for islands. Event islands use a copy in which some are replaced.</summary>
    public IslandDependencies IslandDependencies { get => field ??= CreateIslandDependencies(); }

    private IPresentsEvents PresentsEvents => field ??= _features.Find<IPresentsEvents>();

    private IslandDependencies CreateIslandDependencies() => new()
    {
        BuildingDependencies = CreateBuildingDependencies(),
        BuildingPropertiesList = Properties.BuildingPropertiesList,
        IsInShop = building => BuildingsManager.GetBuildingUnlockStatus(building).UnlockStatusType is BuildingUnlockStatusType.Unlocked,
        FeatureFlagProperties = Properties.FeatureFlagProperties,
        WalkerPropertiesList = Properties.WalkerPropertiesList,
        WalkerBalloonSpawnerProperties = Properties.WalkerBalloonSpawnerProperties,
        WeatherManagerProperties = Properties.WeatherManagerProperties,
        GameState = GameState,
        GameStats = GameStats,
        LocalNotificationManager = LocalNotificationManager,
        ExpansionCostManager = ExpansionCostManager,
        TutorialIntermediary = TutorialIntermediary,
    };

    private BuildingDependencies CreateBuildingDependencies() => new()
    {
        RoutineRunner = GameRoutineRunner,
        Timing = Timing,
        Balance = Balance,
        XPLevel = XPLevel,
        GameStats = GameStats,
        PopupManager = PopupManager,
        AccessoryIndexRegistrar = AccessoryIndexRegistrar,
        CraneManager = CraneManager,
        Sales = Sales,
        GoldCostBucketsProperties = Properties.GoldCostBucketsProperties,
        CurrencyConversionManager = CurrencyConversionManager,
        VideoAds2Manager = Ads.VideoAds2Manager,
        CutTimeInHalfProperties = Properties.FeatureFlagProperties,
        BuildingWarehouseManager = BuildingWarehouseManager,
        PresentsEventManager = PresentsEvents,
        CurrenciesTrader = CurrenciesTrader,
        BuildingPropertiesList = Properties.BuildingPropertiesList,
        GridTilePropertiesList = Properties.BuildingPropertiesList,
    };
}
