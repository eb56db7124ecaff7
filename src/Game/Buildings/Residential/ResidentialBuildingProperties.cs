using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>The game data of a residential building.</summary>
[BalancePropertyClass("residential")]
[BalanceSortedArrayProperties("people")]
public sealed class ResidentialBuildingProperties(
    IPropertyDictionary node, BuildingXpSourcesProperties xpSources, MultiplierProperties multipliers)
    : BuildingProperties(node, xpSources, new BuildingPropertyMultipliers(multipliers, MultiplierType.Residential_TimedConstructionCostCash)),
        IResidentialBuildingProperties
{
    public override BuildingType BuildingType => BuildingType.Residential;

    [BalanceProperty("people")]
    public IReadOnlyList<int> PeoplePerLevel { get; } = node.GetPropertyList<int>("people");

    public override IGridObject<TownIsland> CreateTile(
        StorageDictionary storage, GridIndex index, BuildingObtainSource source, BuildingDependencies dependencies) =>
        new ResidentialBuilding(storage, this, dependencies, index, source);
}
