using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Buildings;

/// <summary>Base of the game data of everything that stands on an island's grid.</summary>
[BalanceHiddenProperty("blocksX", ParseType = typeof(int), Overridable = false)]
[BalanceHiddenProperty("blocksY", ParseType = typeof(int), Overridable = false)]
public abstract class GridTileProperties(IPropertyDictionary node) : IGridTileProperties
{
    public string BaseKey { get; } = node.BaseKey;

    /// <summary>The name that the kind of tile has in the game data, such as "residential".</summary>
    public string? Type { get; } = node.Type;

    [BalanceProperty("viewAssetName", RequiredKey = false, Overridable = false)]
    public string ViewAssetName { get; } = node.GetOptionalProperty("viewAssetName", node.BaseKey);

    [BalanceProperty("surface", Overridable = false)]
    public SurfaceType SurfaceType { get; } = node.GetProperty<SurfaceType>("surface");

    public GridSize Size { get; } = new(node.GetProperty<int>("blocksX"), node.GetProperty<int>("blocksY"));

    public virtual bool IgnoreBuildableArea => false;

    [BalanceProperty("mirrorable", RequiredKey = false)]
    public bool CanMirror { get; } = node.GetOptionalProperty("mirrorable", true);
}
