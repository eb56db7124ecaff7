using Harborside.Game.Buildings;
using Harborside.Game.EventIsland;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>What the tutorial shows on an event island.</summary>
/// <param name="TimeLeftInDays">Full days until the event ends, at least 1.</param>
/// <param name="StartingWarehouseBuildings">The kinds of buildings that the player has from the start.</param>
/// <param name="FirstExpansionBlock">The expansion that is unlocked from the start.</param>
/// <param name="LastExpansionBlock">The expansion with the main reward.</param>
/// <param name="LastRewardExpansionChest">The chest with the main reward.</param>
/// <param name="EarlyRewardExpansionChests">The chests on the way to the main reward.</param>
public sealed record CachedEventIslandTutorialData(
    ILocalizedString EventName, int TimeLeftInDays, IReadOnlyList<EventIslandBuildingProperties> StartingWarehouseBuildings,
    IExpansionBlock FirstExpansionBlock, IExpansionBlock LastExpansionBlock, ExpansionChest LastRewardExpansionChest,
    IReadOnlyList<ExpansionChest> EarlyRewardExpansionChests)
{
    /// <summary>Collects the data. Returns null if something is missing; then the tutorial can't begin.</summary>
    public static CachedEventIslandTutorialData? TryCacheTutorialData(EventIslandEvent islandEvent)
    {
        if (islandEvent is not { EventIsland: { } island, Title: { } name })
            return null;
        var blocks = island.ExpansionManager.AllExpansionBlocks;
        var start = blocks.FirstOrDefault(block => block.IslandSetupExpansion.InitiallyUnlocked);
        var end = blocks.LastOrDefault(block => block.Chest is { ExpansionChestType: ExpansionChestType.EndReward });
        ExpansionChest[] rewards =
        [
            .. blocks.Select(block => block.Chest).OfType<ExpansionChest>()
                .Where(chest => chest.ExpansionChestType is ExpansionChestType.EarlyReward or ExpansionChestType.MidReward),
        ];
        if (start == null || end?.Chest is not { } prize || rewards.Length == 0)
            return null;
        return new CachedEventIslandTutorialData(
            name, Math.Max(1, (int)(islandEvent.EndTime - AntiCheatDateTime.UtcNow).TotalDays),
            [.. islandEvent.Properties.StartBuildings.DistinctBy(building => building.BaseKey)], start, end, prize, rewards);
    }
}
