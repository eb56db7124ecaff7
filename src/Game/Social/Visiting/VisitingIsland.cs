using Harborside.Game.Device;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>An island of another player, to be looked at.</summary>
public sealed class VisitingIsland(
    StorageDictionary storage, IslandSetup islandSetup, IslandDependencies dependencies, PerformanceListener weatherPerformanceListener)
    : BaseIsland(storage, islandSetup, dependencies, weatherPerformanceListener)
{
    public override bool IsActive => true;

    public override bool IsAreaUnlocked(GridArea area) => true;
}
