using Harborside.Game.Economy;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.EventIsland;

/// <summary>The land of an event's island.</summary>
public sealed class EventIslandExpansionManager(StorageDictionary storage, IslandSetup islandSetup, ExpansionBlockDependencies dependencies)
    : ExpansionManagerBase<EventIslandExpansionBlock>(
        storage, islandSetup, dependencies, (node, expansion) => new EventIslandExpansionBlock(node, expansion, dependencies));

/// <summary>A block of it. Its chest can be seen from the beginning.</summary>
public sealed class EventIslandExpansionBlock(StorageDictionary storage, IslandSetupExpansion setup, ExpansionBlockDependencies dependencies)
    : ExpansionBlockBase(storage, setup, dependencies)
{
    protected override CurrenciesSpentReason CurrenciesSpentReason => CurrenciesSpentReason.EventIsland_Expansion;
}
