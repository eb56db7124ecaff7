using Harborside.Game.Persistence;

namespace Harborside.Game.Economy;

/// <summary>The gold prices of finishing each type of process early.</summary>
[BalancePropertyClass("speedupGoldCost", IsBaseKey = true)]
public sealed class GoldCostBucketsProperties(IPropertyDictionary group, MultiplierProperties multipliers) : IPropertyGroup<GoldCostBucketsProperties>
{
    [BalanceProperty("buildingConstruction", ParseType = typeof(IReadOnlyList<(double, long)>))]
    public GoldCostBuckets BuildingConstructionBuckets { get; } = Read(group, multipliers, "buildingConstruction");

    [BalanceProperty("buildingDemolish", ParseType = typeof(IReadOnlyList<(double, long)>))]
    public GoldCostBuckets BuildingDemolishBuckets { get; } = Read(group, multipliers, "buildingDemolish");

    [BalanceProperty("buildingUpgrade", ParseType = typeof(IReadOnlyList<(double, long)>))]
    public GoldCostBuckets BuildingUpgradeBuckets { get; } = Read(group, multipliers, "buildingUpgrade");

    [BalanceProperty("buildingCurrencyConversion", ParseType = typeof(IReadOnlyList<(double, long)>))]
    public GoldCostBuckets BuildingCurrencyConversionBuckets { get; } = Read(group, multipliers, "buildingCurrencyConversion");

    [BalanceProperty("unlockIsland", ParseType = typeof(IReadOnlyList<(double, long)>))]
    public GoldCostBuckets IslandUnlockBuckets { get; } = Read(group, multipliers, "unlockIsland");

    public static GoldCostBucketsProperties Create(IPropertyDictionaryRoot root, Properties properties) =>
        new(root.GetPropertyDictionary("speedupGoldCost"), properties.MultiplierProperties);

    private static GoldCostBuckets Read(IPropertyDictionary group, MultiplierProperties multipliers, string key) =>
        new(multipliers, group.GetPropertyList<(double, long)>(key));
}
