namespace Harborside.Game.World;

/// <summary>
/// Connects the portals of all islands. When two islands are unlocked and the portal on one of them stands on unlocked land, the land
/// around the portal on the other island is unlocked too. So the player starts a new island at its port.
/// </summary>
public static class IslandConnectionManager
{
    public static void Connect(IReadOnlyList<Island> islands)
    {
        var pairs = new List<(Island Island, PortalBuilding Portal, Island OtherIsland, PortalBuilding OtherPortal)>();
        foreach (var island in islands)
        {
            foreach (var portal in GetPortals(island))
                AddPair(island, portal);
        }
        foreach (var island in islands)
        {
            island.LockStateChangedEvent += (_, lockState) =>
            {
                if (lockState is IslandLockState.Unlocked)
                    UnlockPortalExpansions();
            };
        }
        pairs.ForEach(pair => pair.Portal.ExpansionUnlockedEvent += UnlockPortalExpansions);
        UnlockPortalExpansions();

        void AddPair(Island island, PortalBuilding portal)
        {
            var otherIsland = islands.FirstOrDefault(other => other.IslandId == portal.UnlocksIslandId);
            if (otherIsland != null && GetPortals(otherIsland).Find(other => other.UnlocksIslandId == island.IslandId) is { } otherPortal)
                pairs.Add((island, portal, otherIsland, otherPortal));
            else if (portal.UnlocksIslandId != IslandId.None)
                Log.Warning($"Cannot find matching portal building for {island.IslandId} to {portal.UnlocksIslandId}");
        }

        // Unlocking land raises events that can call this method again before the loop ends.
        void UnlockPortalExpansions()
        {
            foreach (var (island, portal, otherIsland, otherPortal) in pairs)
            {
                if (!portal.IsOnUnlockedExpansion && island.IsActive && otherIsland.IsActive && otherPortal.IsOnUnlockedExpansion)
                    portal.UnlockSurroundingExpansions();
            }
        }
    }

    private static List<PortalBuilding> GetPortals(Island island) => island.GridObjectCollection.FindSpecialBuildings<PortalBuilding>();
}
