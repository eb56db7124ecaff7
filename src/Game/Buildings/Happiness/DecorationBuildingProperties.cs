using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

[BalancePropertyClass("decoration")]
public sealed class DecorationBuildingProperties(
    IPropertyDictionary node, BuildingXpSourcesProperties xpSources, MultiplierProperties multipliers)
    : HappinessBuildingProperties(node, xpSources, GetMultipliers(multipliers))
{
    public override BuildingType BuildingType => BuildingType.Decoration;

    public static BuildingPropertyMultipliers GetMultipliers(MultiplierProperties multipliers) =>
        new(multipliers, MultiplierType.Decoration_TimedConstructionCostCash);

    public static IReadOnlyList<DecorationBuildingProperties> CreateAll(
        IPropertyDictionaryRoot root, BuildingXpSourcesProperties xpSources, MultiplierProperties multipliers) =>
        root.GetPropertyDictionariesWithType("decoration", node => new DecorationBuildingProperties(node, xpSources, multipliers));
}
