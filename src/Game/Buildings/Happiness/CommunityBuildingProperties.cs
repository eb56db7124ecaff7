using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

[BalancePropertyClass("community")]
public sealed class CommunityBuildingProperties(
    IPropertyDictionary node, BuildingXpSourcesProperties xpSources, MultiplierProperties multipliers)
    : HappinessBuildingProperties(node, xpSources, GetMultipliers(multipliers))
{
    public override BuildingType BuildingType => BuildingType.Community;

    public static BuildingPropertyMultipliers GetMultipliers(MultiplierProperties multipliers) =>
        new(multipliers, MultiplierType.Community_TimedConstructionCostCash);

    public static IReadOnlyList<CommunityBuildingProperties> CreateAll(
        IPropertyDictionaryRoot root, BuildingXpSourcesProperties xpSources, MultiplierProperties multipliers) =>
        root.GetPropertyDictionariesWithType("community", node => new CommunityBuildingProperties(node, xpSources, multipliers));
}
