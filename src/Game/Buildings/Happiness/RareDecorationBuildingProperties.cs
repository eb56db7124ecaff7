using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>The game data of a decoration that must be dug up before the shop sells it. They are found one after the other.</summary>
[BalancePropertyClass("rareDecoration")]
[BalanceCurrencyProperties("unlockCurrency", Minimum = 1)]
public sealed class RareDecorationBuildingProperties(
    IPropertyDictionary node, BuildingXpSourcesProperties xpSources, MultiplierProperties multipliers)
    : HappinessBuildingProperties(
        node, xpSources, new BuildingPropertyMultipliers(multipliers, MultiplierType.RareDecoration_TimedConstructionCostCash))
{
    public override BuildingType BuildingType => BuildingType.RareDecoration;

    /// <summary>The price of digging it up.</summary>
    public Currency UnlockCurrency { get; } = node.GetProperty<Currency>("unlockCurrency");

    /// <summary>Its place among them, the smallest first.</summary>
    public int UnlockIndex { get; } = node.GetProperty<int>("unlockIndex");

    public override IGridObject<TownIsland> CreateTile(
        StorageDictionary storage, GridIndex index, BuildingObtainSource source, BuildingDependencies dependencies) =>
        new RareDecorationBuilding(storage, this, dependencies, index, source);
}
