using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

[BalancePropertyClass("decoration")]
public sealed class DecorationBuildingProperties(
    IPropertyDictionary node, BuildingXpSourcesProperties xpSources, MultiplierProperties multipliers)
    : HappinessBuildingProperties(
        node, xpSources, new BuildingPropertyMultipliers(multipliers, MultiplierType.Decoration_TimedConstructionCostCash))
{
    public override BuildingType BuildingType => BuildingType.Decoration;

    public override IGridObject<TownIsland> CreateTile(
        StorageDictionary storage, GridIndex index, BuildingObtainSource source, BuildingDependencies dependencies) =>
        new DecorationBuilding(storage, this, dependencies, index, source);
}
