using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>The blocks of land of one island.</summary>
public interface IExpansionManager<out TBlock> : IStorable
    where TBlock : IExpansionBlock
{
    /// <summary>Hands over what was paid; the invalid currency for land that came free.</summary>
    event Action<IExpansionBlock, Currency>? ExpansionUnlockedEvent;

    /// <summary>A block can be bought now, or no longer.</summary>
    event Action<IExpansionBlock>? ExpansionCanUnlockChangedEvent;

    /// <summary>Hands over the old and the new chest of a block.</summary>
    event Action<IExpansionBlock, ExpansionChest?, ExpansionChest?>? ExpansionChestChangedEvent;

    IReadOnlyList<TBlock> AllExpansionBlocks { get; }

    /// <summary>How many tiles can be built on, on locked land, too.</summary>
    int NumberOfUnlockedElements { get; }

    /// <summary>How many of these are occupied.</summary>
    int NumberOfUsedElements { get; }

    /// <summary>Whether anything can be built on that surface by now, or on one of them.</summary>
    bool HasUnlockedSurfaceType(SurfaceType surfaceType);

    bool IsAreaUnlocked(GridArea area);

    /// <summary>The block of a tile.</summary>
    TBlock? GetBlockForWorldIndex(GridIndex index);

    /// <summary>The block at a place among the blocks.</summary>
    TBlock? GetBlockForExpansionIndex(GridIndex expansionIndex);

    /// <summary>The block for sale whose sign is nearest.</summary>
    TBlock? GetClosestExpansionBlock(GridPoint point);

    /// <summary>Called once, when everything stands on the grid.</summary>
    void UpdateExpansionBlocks();
}
