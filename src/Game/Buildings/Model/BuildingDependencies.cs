using Harborside.Game.Ads;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>The services that every building of the main islands gets.</summary>
public sealed class BuildingDependencies : IExpansionChestDependencies
{
    public required RoutineRunner RoutineRunner { get; init; }

    public required Timing Timing { get; init; }

    public required Balance Balance { get; init; }

    public required XPLevel XPLevel { get; init; }

    public required GameStats GameStats { get; init; }

    public required PopupManager PopupManager { get; init; }

    public required AccessoryIndexRegistrar AccessoryIndexRegistrar { get; init; }

    public required CraneManager CraneManager { get; init; }

    public required LiveOpsEventQueryManager LiveOpsEventQueryManager { get; init; }

    public required GoldCostBucketsProperties GoldCostBucketsProperties { get; init; }

    public required CurrencyConversionManager CurrencyConversionManager { get; init; }

    /// <summary>The videos that shorten waits.</summary>
    public required BaseVideoAdsManager VideoAdsManager { get; init; }

    public required BuildingWarehouseManager BuildingWarehouseManager { get; init; }

    public required PresentsEventManager PresentsEventManager { get; init; }

    public required CurrenciesTrader CurrenciesTrader { get; init; }

    public required BuildingPropertiesList BuildingPropertiesList { get; init; }

    IBuildingPropertiesList<IBuildingProperties> IExpansionChestDependencies.BuildingPropertiesList => BuildingPropertiesList;

    public required FeatureFlagProperties FeatureFlagProperties { get; init; }

    internal Timetable Timetable { get => field ??= new Timetable(Timing, RoutineRunner); }

    internal PeopleWatch PeopleWatch { get => field ??= new PeopleWatch(RoutineRunner); }
}
