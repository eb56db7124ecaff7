using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

[BalancePropertyClass("community")]
public sealed class CommunityBuildingProperties(
    IPropertyDictionary node, BuildingXpSourcesProperties xpSources, MultiplierProperties multipliers)
    : HappinessBuildingProperties(node, xpSources, new BuildingPropertyMultipliers(multipliers, MultiplierType.Community_TimedConstructionCostCash))
{
    public override BuildingType BuildingType => BuildingType.Community;

    public override IGridObject<TownIsland> CreateTile(
        StorageDictionary storage, GridIndex index, BuildingObtainSource source, BuildingDependencies dependencies) =>
        new CommunityBuilding(storage, this, dependencies, index, source);
}
