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
        var centre = new GridIndex((minU + maxU) / 2, (minV + maxV) / 2);
        return indices.OrderBy(index => (index - centre) is var (u, v) ? (u * u) + (v * v) : 0);
    }

    /// <summary>The tiles on which a block's chest can appear, the best first. The last reward of an event stands in the middle.</summary>
    public static IEnumerable<GridIndex> GetExpansionChestIndexCandidates(IExpansionBlock block) =>
        block.IslandSetupExpansion.ExpansionChestType is ExpansionChestType.EndReward
            ? SortByDistanceToCentre(block.BuildableIndices)
            : block.BuildableIndices.Shuffle();
}
