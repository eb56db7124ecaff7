using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

/// <summary>The game data of a residential building.</summary>
[BalancePropertyClass("residential")]
[BalanceSortedArrayProperties("people")]
public sealed class ResidentialBuildingProperties(
    IPropertyDictionary node, BuildingXpSourcesProperties xpSources, MultiplierProperties multipliers)
    : BuildingProperties(node, xpSources, GetMultipliers(multipliers)),
        IResidentialBuildingProperties
{
    public override BuildingType BuildingType => BuildingType.Residential;

    [BalanceProperty("people")]
    public IReadOnlyList<int> PeoplePerLevel { get; } = node.GetPropertyList<int>("people");

    public static BuildingPropertyMultipliers GetMultipliers(MultiplierProperties multipliers) =>
        new(multipliers, MultiplierType.Residential_TimedConstructionCostCash);

    public static IReadOnlyList<ResidentialBuildingProperties> CreateAll(
        IPropertyDictionaryRoot root, BuildingXpSourcesProperties xpSources, MultiplierProperties multipliers) =>
        root.GetPropertyDictionariesWithType("residential", node => new ResidentialBuildingProperties(node, xpSources, multipliers));
}
