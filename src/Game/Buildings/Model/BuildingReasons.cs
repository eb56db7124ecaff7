using Harborside.Game.Ads;
using Harborside.Game.Economy;

namespace Harborside.Game.Buildings;

/// <summary>The names under which the buildings of an island report spending, earnings and videos. Event islands have their own.</summary>
public sealed record BuildingReasons
{
    public static readonly BuildingReasons MainIslands = new()
    {
        CashBuilding = CurrenciesSpentReason.CashBuilding,
        CashBuildingInstant = CurrenciesSpentReason.CashBuildingInstant,
        GoldBuilding = CurrenciesSpentReason.GoldBuilding,
        GoldBuildingInstant = CurrenciesSpentReason.GoldBuildingInstant,
        CraneHire = CurrenciesSpentReason.CraneHire,
        Upgrade = CurrenciesSpentReason.BuildingUpgrade,
        UpgradeInstant = CurrenciesSpentReason.BuildingUpgradeInstant,
        Profit = CurrenciesEarnedReason.BuildingCollect,
        ExpansionChest = CurrenciesEarnedReason.ExpansionChest,
        ConstructionSpeedup = new SpeedupReasons(
            CurrenciesSpentReason.Speedup_BuildingConstruction, VideoSource.Speedup_BuildingConstruction,
            VideoSource.HalfTime_BuildingConstruction),
        UpgradeSpeedup = new SpeedupReasons(
            CurrenciesSpentReason.Speedup_BuildingUpgrade, VideoSource.Speedup_BuildingUpgrade, VideoSource.HalfTime_BuildingUpgrade),
        DemolishSpeedup = new SpeedupReasons(
            CurrenciesSpentReason.Speedup_BuildingDemolish, VideoSource.Speedup_BuildingDemolish, VideoSource.HalfTime_BuildingDemolish),
    };

    public required CurrenciesSpentReason CashBuilding { get; init; }

    public required CurrenciesSpentReason CashBuildingInstant { get; init; }

    public required CurrenciesSpentReason GoldBuilding { get; init; }

    public required CurrenciesSpentReason GoldBuildingInstant { get; init; }

    public required CurrenciesSpentReason CraneHire { get; init; }

    public required CurrenciesSpentReason Upgrade { get; init; }

    public required CurrenciesSpentReason UpgradeInstant { get; init; }

    public required CurrenciesEarnedReason Profit { get; init; }

    public required CurrenciesEarnedReason ExpansionChest { get; init; }

    public required SpeedupReasons ConstructionSpeedup { get; init; }

    public required SpeedupReasons UpgradeSpeedup { get; init; }

    public required SpeedupReasons DemolishSpeedup { get; init; }
}

/// <summary>The names for speeding up one kind of process: with gold, with a video that ends it, and with a video that halves it.</summary>
public sealed record SpeedupReasons(CurrenciesSpentReason Gold, VideoSource Video, VideoSource HalfTimeVideo);
