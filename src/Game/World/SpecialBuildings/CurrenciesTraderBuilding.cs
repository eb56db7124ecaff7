using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>The trader's place.</summary>
public sealed class CurrenciesTraderBuilding : GridTile<IExpansionIsland>, IIslandSetupBuilding
{
    public CurrenciesTraderBuilding(
        StorageDictionary storage, CurrenciesTraderBuildingProperties properties, BuildingDependencies dependencies, GridIndex index)
        : base(storage, properties, index)
    {
    }
}
