using Harborside.Game.Ads;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.EventIsland;

/// <summary>The videos that shorten waiting times on an event island.</summary>
public sealed class EventIslandVideoAdsManager(AdPlacement placement, PopupManager popupManager) : BaseVideoAdsManager(placement, popupManager);

/// <summary>An event island with its own cranes, warehouse and prices. They are created, saved and removed together.</summary>
internal sealed class EventIslandTown
{
    private const string ExpansionCostManagerKey = "ExpansionCostManager";
    private const string VideoAdsManagerKey = "VideoAdsManager";
    private const string CraneManagerKey = "CraneManager";
    private const string BuildingWarehouseKey = "BuildingWarehouse";
    private const string IslandKey = "Island";

    private static readonly BuildingReasons Reasons = new()
    {
        CashBuilding = CurrenciesSpentReason.EventIsland_CashBuilding,
        CashBuildingInstant = CurrenciesSpentReason.EventIsland_CashBuildingInstant,
        GoldBuilding = CurrenciesSpentReason.EventIsland_GoldBuilding,
        GoldBuildingInstant = CurrenciesSpentReason.EventIsland_GoldBuildingInstant,
        CraneHire = CurrenciesSpentReason.EventIsland_CraneHire,
        Upgrade = CurrenciesSpentReason.EventIsland_BuildingUpgrade,
        UpgradeInstant = CurrenciesSpentReason.EventIsland_BuildingUpgradeInstant,
        Profit = CurrenciesEarnedReason.EventIsland_BuildingCollect,
        ExpansionChest = CurrenciesEarnedReason.EventIsland_ExpansionChest,
        ConstructionSpeedup = new SpeedupReasons(
            CurrenciesSpentReason.Speedup_EventIsland_BuildingConstruction, VideoSource.Speedup_EventIsland_BuildingConstruction,
            VideoSource.HalfTime_EventIsland_BuildingConstruction),
        UpgradeSpeedup = new SpeedupReasons(
            CurrenciesSpentReason.Speedup_EventIsland_BuildingUpgrade, VideoSource.Speedup_EventIsland_BuildingUpgrade,
            VideoSource.HalfTime_EventIsland_BuildingUpgrade),
        DemolishSpeedup = new SpeedupReasons(
            CurrenciesSpentReason.Speedup_EventIsland_BuildingDemolish, VideoSource.Speedup_EventIsland_BuildingDemolish,
            VideoSource.HalfTime_EventIsland_BuildingDemolish),
    };

    // Stops everything that happens on the island when the event is over.
    private readonly RoutineRunner _routineRunner = new("EventIsland");
    private readonly ExpansionCostManager _expansionCostManager;
    private readonly EventIslandVideoAdsManager _videoAdsManager;

    public EventIslandTown(StorageDictionary storage, EventIslandLiveOpsEvent liveOpsEvent, Game game)
    {
        var properties = liveOpsEvent.Properties!;
        var buildings = properties.BuildingPropertiesList;
        _expansionCostManager = new ExpansionCostManager(storage.GetStorageDict(ExpansionCostManagerKey), properties.ExpansionCostProperties);
        _videoAdsManager = new EventIslandVideoAdsManager(
            new AdPlacement(
                storage.GetStorageDict(VideoAdsManagerKey), properties.VideoAdsProperties ?? game.Properties.VideoAds2Properties,
                game.Ads.AdProviderPool, _routineRunner, game.GameStats),
            game.PopupManager);
        CraneManager = new EventIslandCraneManager(
            storage.GetStorageDict(CraneManagerKey), game.Balance, game.Timing, game.PopupManager, properties.CraneManagerProperties.ExtraCraneCost);
        WarehouseManager = new EventIslandBuildingWarehouseManager(
            storage.GetStorageDict(BuildingWarehouseKey), AccessoryIndexRegistrar, buildings);
        var mainIslands = game.IslandDependencies;
        var dependencies = mainIslands with
        {
            ExpansionCostManager = _expansionCostManager,
            BuildingDependencies = mainIslands.BuildingDependencies with
            {
                RoutineRunner = _routineRunner,
                AlarmScheduler = new AlarmScheduler(game.Timing, _routineRunner),
                PeopleBalanceMonitor = new PeopleBalanceMonitor(_routineRunner),
                GameStats = null,
                AccessoryIndexRegistrar = AccessoryIndexRegistrar,
                CraneManager = CraneManager,
                VideoAds2Manager = _videoAdsManager,
                BuildingWarehouseManager = WarehouseManager,
                CutTimeInHalfProperties = properties.CutTimeInHalfProperties,
                BuildingPropertiesList = buildings.WithMainIslands,
                GridTilePropertiesList = buildings,
                Reasons = Reasons,
            },
        };
        Island = new EventIsland(
            storage.GetStorageDict(IslandKey), dependencies, liveOpsEvent, game.IslandsManager.WeatherSystemPerformanceListener);
    }

    public AccessoryIndexRegistrar AccessoryIndexRegistrar { get; } = new();

    public EventIslandCraneManager CraneManager { get; }

    public EventIslandBuildingWarehouseManager WarehouseManager { get; }

    public EventIsland Island { get; }

    public static bool IsSaved(StorageDictionary storage) => storage.Contains(IslandKey);

    /// <summary>Saves the parts of the town, or removes them from the save if there is no town.</summary>
    public static void Save(StorageDictionary storage, EventIslandTown? town)
    {
        storage.SetOrRemove(ExpansionCostManagerKey, town?._expansionCostManager);
        storage.SetOrRemove(VideoAdsManagerKey, town?._videoAdsManager);
        storage.SetOrRemove(CraneManagerKey, town?.CraneManager);
        storage.SetOrRemove(BuildingWarehouseKey, town?.WarehouseManager);
        storage.SetOrRemove(IslandKey, town?.Island);
    }

    public void Release()
    {
        _routineRunner.Release();
        Island.Release();
    }
}
