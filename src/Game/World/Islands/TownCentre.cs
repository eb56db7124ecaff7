namespace Harborside.Game.World;

/// <summary>Where an island opens.</summary>
public static class TownCentre
{
    // In tiles, half of what is seen when an island opens.
    private const float Width = 12, Height = 13;

    /// <summary>The middle of the player's land; where that is all but empty, the midst of his buildings or the port where he arrives.</summary>
    public static GridPoint? Find(BaseIsland island)
    {
        GridPoint? land = island is IExpansionIsland { ExpansionManager: { } manager }
            && ExpansionUtilities.TryGetLargestUnlockedExpansionGroupCenter(manager, out var centre)
                ? centre
                : null;
        GridPoint[] buildings = [.. island.GridObjectCollection.Buildings.Select(building => building.Area.Center)];
        if (buildings.Length == 0)
        {
            var port = island.GridObjectCollection.FindSpecialBuildings<PortalBuilding>(portal => portal.IsOnUnlockedExpansion).FirstOrDefault();
            return port?.Area.Center ?? land;
        }
        var busiest = buildings.MaxBy(CountSeen);
        if (land is { } middle && 2 * CountSeen(middle) >= CountSeen(busiest))
            return land;
        GridPoint[] seen = [.. buildings.Where(building => IsSeen(building, busiest))];
        return new GridPoint(seen.Average(building => building.U), seen.Average(building => building.V));

        int CountSeen(GridPoint from) => buildings.Count(building => IsSeen(building, from));
    }

    private static bool IsSeen(GridPoint building, GridPoint from)
    {
        var (u, v) = (building.U - from.U, building.V - from.V);
        return MathF.Abs(u - v) < Width && MathF.Abs(u + v) < Height;
    }
}
