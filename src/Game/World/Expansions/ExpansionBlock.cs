using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>An expansion block on one of the main islands. Its chest appears when the block can be bought.</summary>
public sealed class ExpansionBlock(
    StorageDictionary storage, IslandSetupExpansion setup, ExpansionBlockDependencies dependencies)
    : ExpansionBlockBase(storage, setup, dependencies)
{
    protected override CurrenciesSpentReason CurrenciesSpentReason => CurrenciesSpentReason.Expansion;

    protected override IDiscountEvent? FindSale(ISales sales, Currency price) => sales.FindExpansionSale(price);

    protected override bool CanPlaceExpansionChest => (Unlocked || IsPlayerUnlockable) && base.CanPlaceExpansionChest;
}
