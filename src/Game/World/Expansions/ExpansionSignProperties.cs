using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

[BalancePropertyClass("buySign", IsBaseKey = true)]
[BalancePropertyClass("expansionSign")]
public sealed class ExpansionSignProperties(IPropertyDictionary node) : GridTileProperties(node), IAutoPlacedGridTileProperties
{
    public override IGridObject<TownIsland> CreateTile(
        StorageDictionary storage, GridIndex index, BuildingObtainSource source, BuildingDependencies dependencies) =>
        new ExpansionSign(storage, this, index);
}
