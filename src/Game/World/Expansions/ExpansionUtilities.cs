namespace Harborside.Game.World;

/// <summary>Calculations with the positions of expansion blocks.</summary>
public static class ExpansionUtilities
{
    /// <summary>The number of tiles on each side of a block.</summary>
    public const int BlockSize = 8;

    /// <summary>The index of the block that contains a tile.</summary>
    public static GridIndex GetExpansionIndex(GridIndex tile) => new(tile.U / BlockSize, tile.V / BlockSize);

    public static GridArea GetArea(GridIndex expansionIndex) => new(
        new GridIndex((expansionIndex.U * BlockSize) + BlockSize - 1, (expansionIndex.V * BlockSize) + BlockSize - 1),
        new GridSize(BlockSize, BlockSize));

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
}
