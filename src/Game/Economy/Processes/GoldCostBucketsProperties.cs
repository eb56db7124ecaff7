using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>The gold prices of finishing each type of process early.</summary>
[BalancePropertyClass("speedupGoldCost", IsBaseKey = true)]
public sealed class GoldCostBucketsProperties(IPropertyDictionary group, MultiplierProperties multipliers) : IPropertyGroup<GoldCostBucketsProperties>
{
    public GoldCostBuckets BuildingConstructionBuckets { get; } = Read(group, multipliers, "buildingConstruction");

    public GoldCostBuckets BuildingDemolishBuckets { get; } = Read(group, multipliers, "buildingDemolish");

    public GoldCostBuckets BuildingUpgradeBuckets { get; } = Read(group, multipliers, "buildingUpgrade");

    public GoldCostBuckets BuildingCurrencyConversionBuckets { get; } = Read(group, multipliers, "buildingCurrencyConversion");

    public GoldCostBuckets IslandUnlockBuckets { get; } = Read(group, multipliers, "unlockIsland");

    public static GoldCostBucketsProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("speedupGoldCost"), properties.Get<MultiplierProperties>());

    private static GoldCostBuckets Read(IPropertyDictionary group, MultiplierProperties multipliers, string key) =>
        new(multipliers, group.GetPropertyList<(double, long)>(key));
}
