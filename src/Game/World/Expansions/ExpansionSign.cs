using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>Tells that a block of land is for sale. The block puts it up and takes it away.</summary>
public sealed class ExpansionSign(StorageDictionary storage, ExpansionSignProperties properties, GridIndex index)
    : GridTile<IExpansionIsland>(storage, properties, index)
{
    public IExpansionBlock? ExpansionBlock => Island?.ExpansionManager.GetBlockForWorldIndex(Area.Index);

    public override void OnPressed() => ExpansionBlock?.OnPressed();
}
