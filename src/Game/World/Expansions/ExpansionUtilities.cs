namespace Harborside.Game.World;

/// <summary>The arithmetic of blocks of land.</summary>
public static class ExpansionUtilities
{
    /// <summary>Tiles along each side of a block.</summary>
    public const int BlockSize = 8;

    /// <summary>The place of a tile's block among the blocks.</summary>
    public static GridIndex GetExpansionIndex(GridIndex tile) => new(tile.U / BlockSize, tile.V / BlockSize);

    public static GridArea GetArea(GridIndex expansionIndex) => new(
        new GridIndex((expansionIndex.U * BlockSize) + BlockSize - 1, (expansionIndex.V * BlockSize) + BlockSize - 1),
        new GridSize(BlockSize, BlockSize));

    /// <summary>The four places that share a side with a block's.</summary>
    public static IReadOnlyList<GridIndex> GetNeighbours(GridIndex expansionIndex) =>
    [
        expansionIndex.GetNeighbour(Direction.SE), expansionIndex.GetNeighbour(Direction.NW),
        expansionIndex.GetNeighbour(Direction.SW), expansionIndex.GetNeighbour(Direction.NE),
    ];

    /// <summary>Those next to the middle of all come first.</summary>
    public static IEnumerable<GridIndex> SortByDistanceToCentre(IReadOnlyList<GridIndex> indices)
    {
        if (indices.Count == 0)
            return [];
        var (minU, maxU) = (indices.Min(index => index.U), indices.Max(index => index.U));
        var (minV, maxV) = (indices.Min(index => index.V), indices.Max(index => index.V));
        return SortByDistanceToIndex(indices, new GridIndex((minU + maxU) / 2, (minV + maxV) / 2));
    }

    /// <summary>The tiles on which a block's chest may appear, the best first.</summary>
    public static IEnumerable<GridIndex> GetExpansionChestIndexCandidates(IExpansionBlock block) =>
        block.IslandSetupExpansion.ExpansionChestPositionType switch
        {
            ExpansionChestPositionType.Hint =>
                SortByDistanceToIndex(block.BuildableIndices, block.GridArea.Index - block.IslandSetupExpansion.ExpansionChestHintIndex),
            ExpansionChestPositionType.Center => SortByDistanceToCentre(block.BuildableIndices),
            _ => block.BuildableIndices.Shuffle(),
        };

    /// <summary>What has to be bought to reach a block, in this order. Empty when no way leads there.</summary>
    public static IReadOnlyList<IExpansionBlock> FindWay(IExpansionManager<IExpansionBlock> manager, GridIndex expansionIndex)
    {
        var ways = new Queue<List<IExpansionBlock>>();
        var seen = new HashSet<GridIndex>();
        for (Visit(expansionIndex, []); ways.TryDequeue(out var way);)
        {
            if (way[0].IsPlayerUnlockable)
                return way;
            foreach (var neighbour in GetNeighbours(way[0].ExpansionIndex))
                Visit(neighbour, way);
        }
        return [];

        void Visit(GridIndex index, List<IExpansionBlock> way)
        {
            if (seen.Add(index) && manager.GetBlockForExpansionIndex(index) is { Unlocked: false, IslandSetupExpansion.Unlockable: true } block)
                ways.Enqueue([block, .. way]);
        }
    }

    private static IEnumerable<GridIndex> SortByDistanceToIndex(IReadOnlyList<GridIndex> indices, GridIndex target) =>
        indices.OrderBy(index => (index - target) is var (u, v) ? (u * u) + (v * v) : 0);
}
