namespace Harborside.Game.World;

/// <summary>
/// Finds the point at which the camera starts when an island opens: the centre of the largest connected area of unlocked land.
/// </summary>
public static class TownCentre
{
    /// <summary>Returns null if it isn't known which land is unlocked, as during a visit.</summary>
    public static GridPoint? Find(BaseIsland island)
    {
        if (island is not IExpansionIsland { ExpansionManager: var manager })
            return null;
        List<IExpansionBlock> largest = [];
        HashSet<IExpansionBlock> seen = [];
        foreach (var start in manager.AllExpansionBlocks)
        {
            List<IExpansionBlock> connected = [];
            Visit(start);
            for (var number = 0; number < connected.Count; number++)
            {
                foreach (var neighbour in ExpansionUtilities.GetNeighbours(connected[number].ExpansionIndex))
                    Visit(manager.GetBlockForExpansionIndex(neighbour));
            }
            if (connected.Count > largest.Count)
                largest = connected;

            void Visit(IExpansionBlock? block)
            {
                if (block is { Unlocked: true } && seen.Add(block))
                    connected.Add(block);
            }
        }
        return largest.Count == 0
            ? null
            : new GridPoint(largest.Average(static block => block.GridArea.Center.U), largest.Average(static block => block.GridArea.Center.V));
    }
}
