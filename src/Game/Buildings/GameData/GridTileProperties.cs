using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Base of the game data of everything that stands on an island's grid.</summary>
public abstract class GridTileProperties(IPropertyDictionary node) : IGridTileProperties
{
    public string BaseKey { get; } = node.BaseKey;

    public string ViewAssetName { get; } = node.GetOptionalProperty("viewAssetName", node.BaseKey);

    public SurfaceType SurfaceType { get; } = node.GetProperty<SurfaceType>("surface");

    public GridSize Size { get; } = new(node.GetProperty<int>("blocksX"), node.GetProperty<int>("blocksY"));

    public virtual bool IgnoreBuildableArea => false;

    public bool CanMirror { get; } = node.GetOptionalProperty("mirrorable", true);

    public abstract IGridObject<TownIsland> CreateTile(
        StorageDictionary storage, GridIndex index, BuildingObtainSource source, BuildingDependencies dependencies);
}
