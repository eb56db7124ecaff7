using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Buildings;

[BalancePropertyClass("community")]
public sealed class CommunityBuildingProperties(
    IPropertyDictionary node, BuildingXpSourcesProperties xpSources, MultiplierProperties multipliers)
    : HappinessBuildingProperties(node, xpSources, new BuildingPropertyMultipliers(multipliers, MultiplierType.Community_TimedConstructionCostCash))
{
    public override BuildingType BuildingType => BuildingType.Community;
}
