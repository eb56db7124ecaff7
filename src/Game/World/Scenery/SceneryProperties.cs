using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

[BalancePropertyClass("scenery")]
public sealed class SceneryProperties(IPropertyDictionary node) : GridTileProperties(node)
{
    public override bool IgnoreBuildableArea => true;
}
