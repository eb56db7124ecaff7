using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>The game data of every road tile.</summary>
public sealed class RoadProperties(IPropertyDictionary node) : GridTileProperties(node)
{
    public override IGridObject<TownIsland> CreateTile(
        StorageDictionary storage, GridIndex index, BuildingObtainSource source, BuildingDependencies dependencies) =>
        new Road(storage, this, index);
}
