using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>The game data of a building that boosts the buildings around it.</summary>
[BalancePropertyClass("landmark")]
[BalanceSortedArrayProperties("boostPercentage")]
[BalanceSortedArrayProperties("boostTiles", AllowEqual = true)]
public sealed class LandmarkBuildingProperties(
    IPropertyDictionary node, BuildingXpSourcesProperties xpSources, MultiplierProperties multipliers)
    : BuildingProperties(node, xpSources, GetMultipliers(multipliers)),
        ILandmarkBuildingProperties
{
    public override BuildingType BuildingType => BuildingType.Landmark;

    [BalanceProperty("boostPercentage")]
    public IReadOnlyList<int> BoostPercentagePerLevel { get; } = node.GetPropertyList<int>("boostPercentage");

    [BalanceProperty("boostTiles")]
    public IReadOnlyList<int> BoostTilesPerLevel { get; } = node.GetPropertyList<int>("boostTiles");

    public static BuildingPropertyMultipliers GetMultipliers(MultiplierProperties multipliers) =>
        new(multipliers, MultiplierType.Landmark_TimedConstructionCostCash);

    public static IReadOnlyList<LandmarkBuildingProperties> CreateAll(
        IPropertyDictionaryRoot root, BuildingXpSourcesProperties xpSources, MultiplierProperties multipliers) =>
        root.GetPropertyDictionariesWithType("landmark", node => new LandmarkBuildingProperties(node, xpSources, multipliers));
}
