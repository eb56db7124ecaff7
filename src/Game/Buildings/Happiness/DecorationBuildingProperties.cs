using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

[BalancePropertyClass("decoration")]
public sealed class DecorationBuildingProperties(
    IPropertyDictionary node, BuildingXpSourcesProperties xpSources, MultiplierProperties multipliers)
    : HappinessBuildingProperties(
        node, xpSources, new BuildingPropertyMultipliers(multipliers, MultiplierType.Decoration_TimedConstructionCostCash))
{
    public override BuildingType BuildingType => BuildingType.Decoration;
}
