using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

[BalancePropertyClass("currenciesTraderBuilding", IsBaseKey = true)]
[BalancePropertyClass("currenciesTraderBuilding")]
public sealed class CurrenciesTraderBuildingProperties(IPropertyDictionary node) : GridTileProperties(node), IIslandSetupGridTileProperties
{
    public override bool IgnoreBuildableArea => true;
}
