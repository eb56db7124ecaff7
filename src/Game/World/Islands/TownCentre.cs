namespace Harborside.Game.World;

/// <summary>
/// Finds the point at which the camera starts when an island opens: the centre of the largest connected area of unlocked land.
/// </summary>
public static class TownCentre
{
    /// <summary>Returns null if no land is unlocked.</summary>
    public static GridPoint? Find(BaseIsland island) => island is IExpansionIsland { ExpansionManager: var manager }
        ? Find(manager.AllExpansionBlocks.Where(static block => block.Unlocked).Select(static block => block.ExpansionIndex))
        : FindForVisitors(island.IslandSetup);

    /// <summary>Visitors don't know which land the other player has bought, so only that with which every town begins counts.</summary>
    public static GridPoint? FindForVisitors(IslandSetup setup) =>
        Find(setup.Expansions.Where(static block => block.InitiallyUnlocked || block.PortalUnlockable).Select(static block => block.Index));

    private static GridPoint? Find(IEnumerable<GridIndex> unlocked)
    {
        var rest = unlocked.ToHashSet();
        List<GridIndex> largest = [];
        while (rest.Count > 0)
        {
            List<GridIndex> connected = [rest.First()];
            rest.Remove(connected[0]);
            for (var number = 0; number < connected.Count; number++)
                connected.AddRange(ExpansionUtilities.GetNeighbours(connected[number]).Where(rest.Remove));
            if (connected.Count > largest.Count)
                largest = connected;
        }
        return largest.Count == 0
            ? null
            : new GridPoint(
                largest.Average(static block => ExpansionUtilities.GetArea(block).Center.U),
                largest.Average(static block => ExpansionUtilities.GetArea(block).Center.V));
    }
}
