using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>The game data that all road tiles share.</summary>
[BalancePropertyClass("road", IsBaseKey = true)]
[BalancePropertyClass("road")]
public sealed class RoadProperties(IPropertyDictionary node) : GridTileProperties(node)
{
    public override IGridObject<TownIsland> CreateTile(
        StorageDictionary storage, GridIndex index, BuildingObtainSource source, BuildingDependencies dependencies) =>
        new Road(storage, this, index);
}
