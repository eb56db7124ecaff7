using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

[BalancePropertyClass("currenciesTraderBuilding", IsBaseKey = true)]
[BalancePropertyClass("currenciesTraderBuilding")]
public sealed class CurrenciesTraderBuildingProperties(IPropertyDictionary node) : GridTileProperties(node), IIslandSetupGridTileProperties
{
    public override bool IgnoreBuildableArea => true;

    public override IGridObject<TownIsland> CreateTile(
        StorageDictionary storage, GridIndex index, BuildingObtainSource source, BuildingDependencies dependencies) =>
        new CurrenciesTraderBuilding(storage, this, dependencies, index);
}
