using Harborside.Game.Buildings;

namespace Harborside.Game.Shop;

/// <summary>What keeps the cranes from the player's next building.</summary>
public static class BusyCranes
{
    /// <summary>The building after which so many cranes are free; nothing when the player hasn't got so many, or they are free already.</summary>
    public static Building? FindNext(Core.Game game, int requiredCranes)
    {
        var missing = requiredCranes - game.CraneManager.AvailableCraneCount;
        return missing <= 0
            ? null
            : game.IslandsManager.FindBuildings<Building>(building => building.CraneWork is { KeepWaiting: true })
                .OrderBy(building => building.CraneWork!.TimeLeft)
                .FirstOrDefault(building => (missing -= building.CranesAtWork) <= 0);
    }
}
