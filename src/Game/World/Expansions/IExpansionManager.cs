using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>The expansion blocks of an island.</summary>
public interface IExpansionManager<out TBlock> : IStorable
    where TBlock : IExpansionBlock
{
    /// <summary>Raised with the amount that was paid. It is invalid if the block was free.</summary>
    event Action<IExpansionBlock, Currency>? ExpansionUnlockedEvent;

    /// <summary>Raised when the player can buy a block, or no longer can.</summary>
    event Action<IExpansionBlock>? ExpansionCanUnlockChangedEvent;

    /// <summary>Raised with the old and the new chest of a block.</summary>
    event Action<IExpansionBlock, ExpansionChest?, ExpansionChest?>? ExpansionChestChangedEvent;

    IReadOnlyList<TBlock> AllExpansionBlocks { get; }

    /// <summary>The number of buildable tiles, including those of locked blocks.</summary>
    int NumberOfUnlockedElements { get; }

    /// <summary>The number of buildable tiles that are occupied.</summary>
    int NumberOfUsedElements { get; }

    /// <summary>Whether an unlocked block has buildable tiles with this surface, or with one of several.</summary>
    bool HasUnlockedSurfaceType(SurfaceType surfaceType);

    bool IsAreaUnlocked(GridArea area);

    /// <summary>The block that contains a tile.</summary>
    TBlock? GetBlockForWorldIndex(GridIndex index);

    /// <summary>The block with this column and row.</summary>
    TBlock? GetBlockForExpansionIndex(GridIndex expansionIndex);

    /// <summary>The block for sale whose sign is closest to a point.</summary>
    TBlock? GetClosestExpansionBlock(GridPoint point);

    /// <summary>Must be called once, after all objects have been added to the grid.</summary>
    void UpdateExpansionBlocks();
}
