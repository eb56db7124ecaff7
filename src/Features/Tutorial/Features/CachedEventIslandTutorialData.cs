using Harborside.Game.Buildings;
using Harborside.Game.EventIsland;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>What a newcomer to an event's island has to see.</summary>
/// <param name="DaysLeft">Whole days until it goes; on the last one still 1.</param>
/// <param name="Buildings">What he has to begin with, each once.</param>
/// <param name="Start">Where he begins.</param>
/// <param name="End">The last land on the way.</param>
/// <param name="Prize">What lies there.</param>
/// <param name="Rewards">The chests on the way there.</param>
public sealed record CachedEventIslandTutorialData(
    ILocalizedString EventName, int DaysLeft, IReadOnlyList<EventIslandBuildingProperties> Buildings, IExpansionBlock Start,
    IExpansionBlock End, ExpansionChest Prize, IReadOnlyList<ExpansionChest> Rewards)
{
    /// <summary>Null when something of it is missing: then there is nothing to tell.</summary>
    public static CachedEventIslandTutorialData? Find(EventIslandEvent islandEvent)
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
