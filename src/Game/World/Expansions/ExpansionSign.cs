using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>A sign that shows that an expansion block is for sale. The block adds and removes it.</summary>
public sealed class ExpansionSign(StorageDictionary storage, ExpansionSignProperties properties, GridIndex index)
    : GridTile<IExpansionIsland>(storage, properties, index)
{
    public IExpansionBlock? ExpansionBlock => Island?.ExpansionManager.GetBlockForWorldIndex(Area.Index);

    public override void OnPressed() => ExpansionBlock?.OnPressed();
}
