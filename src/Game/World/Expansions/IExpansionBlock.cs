using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>An area of 8 × 8 tiles that is unlocked as a whole.</summary>
public interface IExpansionBlock : IStorable
{
    event Action<IExpansionBlock, Currency>? UnlockedEvent;

    IslandSetupExpansion IslandSetupExpansion { get; }

    /// <summary>The column and row of the block among all blocks.</summary>
    GridIndex ExpansionIndex { get; }

    GridArea GridArea { get; }

    /// <summary>Whether the player can buy the block now.</summary>
    bool IsPlayerUnlockable { get; }

    bool Unlocked { get; }

    bool CanPurchase { get; }

    ExpansionSign? BuySign { get; }

    ExpansionChest? Chest { get; }

    /// <summary>The tiles of the block that are part of the island.</summary>
    IReadOnlyList<GridIndex> AvailableIndices { get; }

    /// <summary>The tiles of the block on which the player can build.</summary>
    IReadOnlyList<GridIndex> BuildableIndices { get; }

    /// <summary>The most frequent surface of the buildable tiles.</summary>
    SurfaceType Ground { get; }

    /// <summary>The price without a sale. It is fixed when it is first read; the block for which it is read next costs more.</summary>
    Currency CashPrice { get; }

    /// <inheritdoc cref="CashPrice"/>
    Currency GoldPrice { get; }

    /// <summary>The current price, including a sale.</summary>
    Currency SaleCashPrice { get; }

    /// <inheritdoc cref="SaleCashPrice"/>
    Currency SaleGoldPrice { get; }

    /// <summary>The sale that currently lowers one of the prices, or null.</summary>
    IDiscountEvent? Sale { get; }

    /// <summary>Called when the player clicks the land. Returns false if the block doesn't react.</summary>
    bool OnPressed();

    /// <summary>Whether anything stands on the island, on this block or elsewhere.</summary>
    bool ContainsAnyGridObject();

    void TryPurchase(Currency toSpend);

    /// <summary>Unlocks the block for free, if it is one of those that a portal unlocks.</summary>
    bool TryPortalUnlock();
}
