using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>A block of 8 by 8 tiles that is unlocked as a whole.</summary>
public interface IExpansionBlock : IStorable
{
    event Action<IExpansionBlock, Currency>? UnlockedEvent;

    IslandSetupExpansion IslandSetupExpansion { get; }

    /// <summary>Its place among the blocks.</summary>
    GridIndex ExpansionIndex { get; }

    GridArea GridArea { get; }

    /// <summary>Whether the player can buy it now.</summary>
    bool IsPlayerUnlockable { get; }

    bool Unlocked { get; }

    bool CanPurchase { get; }

    ExpansionSign? BuySign { get; }

    ExpansionChest? Chest { get; }

    /// <summary>Its tiles that are part of the island.</summary>
    IReadOnlyList<GridIndex> AvailableIndices { get; }

    /// <summary>Those on which the player can build.</summary>
    IReadOnlyList<GridIndex> BuildableIndices { get; }

    /// <summary>What most of it is.</summary>
    SurfaceType Ground { get; }

    /// <summary>Who asks first settles it: from then on it stays, and what is asked for next is dearer.</summary>
    Currency CashPrice { get; }

    /// <inheritdoc cref="CashPrice"/>
    Currency GoldPrice { get; }

    /// <summary>What it costs when there is no sale.</summary>
    (Currency Cash, Currency Gold) UsualPrices { get; }

    /// <summary>The sale that lowers either price.</summary>
    IDiscountEvent? Sale { get; }

    /// <summary>The player tapped the land. False when it means nothing to the block.</summary>
    bool OnPressed();

    void TryPurchase(Currency toSpend);

    /// <summary>Unlocks it for free if portals may do so.</summary>
    bool TryPortalUnlock();
}
