using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

[BalancePropertyClass("scenery")]
[BalanceFixedProperty("blocksX", "1")]
public sealed class SceneryProperties(IPropertyDictionary node) : GridTileProperties(node)
{
    public override bool IgnoreBuildableArea => true;
}
