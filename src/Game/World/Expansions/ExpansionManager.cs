using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>The expansion blocks of one of the player's islands.</summary>
public sealed class ExpansionManager(StorageDictionary storage, IslandSetup islandSetup, ExpansionBlockDependencies dependencies)
    : ExpansionManagerBase<ExpansionBlock>(
        storage, islandSetup, dependencies, (node, expansion) => new ExpansionBlock(node, expansion, dependencies));
