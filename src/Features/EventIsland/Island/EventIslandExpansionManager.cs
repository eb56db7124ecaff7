using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Persistence;
using Harborside.Game.World;

namespace Harborside.Game.EventIsland;

/// <param name="allowedSale">The prices that a sale may reduce.</param>
public sealed class EventIslandExpansionManager(
    StorageDictionary storage, IslandSetup islandSetup, ExpansionBlockDependencies dependencies, ExpansionSaleEvent.DiscountType allowedSale)
    : ExpansionManagerBase<EventIslandExpansionBlock>(
        storage, islandSetup, dependencies, (node, expansion) => new EventIslandExpansionBlock(node, expansion, dependencies, allowedSale));

/// <summary>An expansion of an event island. Its chest is visible even before the player buys it.</summary>
public sealed class EventIslandExpansionBlock(
    StorageDictionary storage, IslandSetupExpansion setup, ExpansionBlockDependencies dependencies, ExpansionSaleEvent.DiscountType allowedSale)
    : ExpansionBlockBase(storage, setup, dependencies)
{
    protected override CurrenciesSpentReason CurrenciesSpentReason => CurrenciesSpentReason.EventIsland_Expansion;

    protected override IDiscountEvent? FindSale(ISales sales, Currency price) =>
        allowedSale.HasFlag(ExpansionSaleEvent.GetDiscountType(price)) ? sales.FindExpansionSale(price) : null;
}
