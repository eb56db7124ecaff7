namespace Harborside.Game.World;

/// <summary>Calculations with the positions of expansion blocks.</summary>
public static class ExpansionUtilities
{
    /// <summary>The number of tiles on each side of a block.</summary>
    public const int BlockSizeU = 8, BlockSizeV = 8;

    /// <summary>The index of the block that contains a tile.</summary>
    public static GridIndex GetExpansionIndex(GridIndex tile) => new(tile.U / BlockSizeU, tile.V / BlockSizeV);

    /// <summary>The key under which the state of a block is saved.</summary>
    public static string GetExpansionStorageKey(GridIndex expansionIndex) => $"({expansionIndex.U},{expansionIndex.V})";

    public static GridArea GetArea(GridIndex expansionIndex) => new(
        new GridIndex((expansionIndex.U * BlockSizeU) + BlockSizeU - 1, (expansionIndex.V * BlockSizeV) + BlockSizeV - 1),
        new GridSize(BlockSizeU, BlockSizeV));

    /// <summary>The indices of the four adjacent blocks.</summary>
    public static IReadOnlyList<GridIndex> GetNeighbours(GridIndex expansionIndex) =>
    [
        expansionIndex.GetNeighbour(Direction.SE), expansionIndex.GetNeighbour(Direction.NW),
        expansionIndex.GetNeighbour(Direction.SW), expansionIndex.GetNeighbour(Direction.NE),
    ];

    /// <summary>The tiles sorted by their distance to the centre of all of them.</summary>
    public static IEnumerable<GridIndex> SortByDistanceToCentre(IReadOnlyList<GridIndex> indices)
    {
        if (indices.Count == 0)
            return [];
        var (minU, maxU) = (indices.Min(index => index.U), indices.Max(index => index.U));
        var (minV, maxV) = (indices.Min(index => index.V), indices.Max(index => index.V));
        return SortByDistanceToIndex(indices, new GridIndex((minU + maxU) / 2, (minV + maxV) / 2));
    }

    public static IEnumerable<GridIndex> SortByDistanceToIndex(IReadOnlyList<GridIndex> indices, GridIndex hint) =>
        indices.OrderBy(index => (index - hint).ToVector2().LengthSquared());

    /// <summary>The tiles on which a block's sign can appear, the best first.</summary>
    public static IEnumerable<GridIndex> GetExpansionSignIndexCandidates(IReadOnlyList<GridIndex> buildableIndices) =>
        SortByDistanceToCentre(buildableIndices);

    /// <summary>The tiles on which a block's chest can appear, the best first.</summary>
    public static IEnumerable<GridIndex> GetExpansionChestIndexCandidates(IExpansionBlock block) =>
        block.IslandSetupExpansion.ExpansionChestPositionType switch
        {
            ExpansionChestPositionType.Hint =>
                SortByDistanceToIndex(block.BuildableIndices, block.GridArea.Index - block.IslandSetupExpansion.ExpansionChestHintIndex),
            ExpansionChestPositionType.Center => SortByDistanceToCentre(block.BuildableIndices),
            _ => block.BuildableIndices.Shuffle(),
        };

    /// <summary>
    /// Finds the point at which the camera starts when an island opens: the centre of the largest connected area of unlocked land.
    /// </summary>
    public static bool TryGetLargestUnlockedExpansionGroupCenter(BaseIsland island, out GridPoint center) =>
        island is IExpansionIsland { ExpansionManager: var manager }
            ? TryGetLargestUnlockedExpansionGroupCenter(manager, out center)
            : TryGetLargestUnlockedExpansionGroupCenter(island.IslandSetup, out center);

    /// <inheritdoc cref="TryGetLargestUnlockedExpansionGroupCenter(BaseIsland, out GridPoint)"/>
    public static bool TryGetLargestUnlockedExpansionGroupCenter(IExpansionManager<IExpansionBlock> manager, out GridPoint center) =>
        TryGetLargestGroupCenter(
            manager.AllExpansionBlocks.Where(static block => block.Unlocked).Select(static block => block.ExpansionIndex), out center);

    /// <summary>Visitors don't know which land the other player has bought, so only that with which every town begins counts.</summary>
    public static bool TryGetLargestUnlockedExpansionGroupCenter(IslandSetup setup, out GridPoint center) => TryGetLargestGroupCenter(
        setup.Expansions.Where(static block => block.InitiallyUnlocked || block.PortalUnlockable).Select(static block => block.Index), out center);

    private static bool TryGetLargestGroupCenter(IEnumerable<GridIndex> unlocked, out GridPoint center)
    {
        var rest = unlocked.ToHashSet();
        List<GridIndex> largest = [];
        while (rest.Count > 0)
        {
            List<GridIndex> connected = [rest.First()];
            rest.Remove(connected[0]);
            for (var number = 0; number < connected.Count; number++)
                connected.AddRange(GetNeighbours(connected[number]).Where(rest.Remove));
            if (connected.Count > largest.Count)
                largest = connected;
        }
        center = largest.Count == 0
            ? default
            : GetArea(new GridIndex(largest.Sum(static block => block.U) / largest.Count, largest.Sum(static block => block.V) / largest.Count)).Center;
        return largest.Count > 0;
    }
}
