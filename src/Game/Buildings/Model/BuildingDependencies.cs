using Harborside.Game.Ads;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>
/// The services that all objects on the grid of an island receive. The main islands share one instance; each event island has a copy with
/// some services of its own.
/// </summary>
public sealed record BuildingDependencies : IExpansionChestDependencies
{
    public required RoutineRunner RoutineRunner { get; init; }

    public required Timing Timing { get; init; }

    public required Balance Balance { get; init; }

    public required XPLevel XPLevel { get; init; }

    /// <summary>Null on islands where nothing counts for the statistics of the player.</summary>
    public required GameStats? GameStats { get; init; }

    public required PopupManager PopupManager { get; init; }

    public required AccessoryIndexRegistrar AccessoryIndexRegistrar { get; init; }

    public required ICraneManager CraneManager { get; init; }

    public required ISales Sales { get; init; }

    public required GoldCostBucketsProperties GoldCostBucketsProperties { get; init; }

    public required CurrencyConversionManager CurrencyConversionManager { get; init; }

    /// <summary>The videos that shorten processes.</summary>
    public required BaseVideoAdsManager VideoAds2Manager { get; init; }

    public required ICutTimeInHalfProperties CutTimeInHalfProperties { get; init; }

    public required IBuildingWarehouse BuildingWarehouseManager { get; init; }

    public required IPresentsEvents PresentsEventManager { get; init; }

    public required CurrenciesTrader CurrenciesTrader { get; init; }

    public required IBuildingPropertiesList<IBuildingProperties> BuildingPropertiesList { get; init; }

    public required IGridTilePropertiesList GridTilePropertiesList { get; init; }

    public BuildingReasons Reasons { get; init; } = BuildingReasons.MainIslands;

    internal AlarmScheduler AlarmScheduler { get => field ??= new AlarmScheduler(Timing, RoutineRunner); init; }

    internal PeopleBalanceMonitor PeopleBalanceMonitor { get => field ??= new PeopleBalanceMonitor(RoutineRunner); init; }
}
