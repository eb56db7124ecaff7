using Harborside.Game.Buildings;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>The land of one of the player's islands, or of a friend's.</summary>
public sealed class ExpansionManager(
    StorageDictionary storage, IslandSetup islandSetup, ExpansionBlockDependencies dependencies,
    BuildingPropertiesList buildingPropertiesList)
    : ExpansionManagerBase<ExpansionBlock>(
        storage, islandSetup, dependencies.IsometricGrid, dependencies.ExpansionCostManager, dependencies.IsVisiting,
        (node, expansion) => new ExpansionBlock(node, expansion, dependencies, buildingPropertiesList.ExpansionChestProperties));
