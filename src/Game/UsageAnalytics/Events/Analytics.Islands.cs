using Harborside.Game.Economy;
using Harborside.Game.World;

namespace Harborside.Game.UsageAnalytics;

public static partial class Analytics
{
    private static readonly (long Threshold, string Name)[] ExpansionsWithGold =
        [(1, "expansion_purchased_1"), (5, "expansion_purchased_5"), (10, "expansion_purchased_10"), (20, "expansion_purchased_20")];

    /// <param name="unlockedIslands">The number of unlocked islands, including the first one.</param>
    public static void IslandUnlocked(int unlockedIslands, IslandId island, int allIslands, Currency cost) => LogEvent(
        "island_unlocked", ("total_unlocked", unlockedIslands), ("island", $"{island}"), ("total_islands", allIslands),
        ("currency_type", cost.Name), ("currency_amount", cost.Value));

    public static void IslandPurchased(IslandId island, Currency cost, int islandsUnlocked, int hoursSinceCleanGame)
    {
        LogEvent("island_purchased", [("island", $"{island}"), .. Describe(cost)]);
        if (islandsUnlocked is not (2 or 3))
            return;
        var hours = hoursSinceCleanGame switch
        {
            1 => "1_hour",
            >= 0 and <= 3 => $"{hoursSinceCleanGame}_hours",
            _ => "4_plus_hours",
        };
        LogEvent($"island_{islandsUnlocked}_purchased_after_{hours}");
    }

    public static void ExpansionUnlocked(int unlockedExpansions, IslandId island, int allExpansions, Currency cost) => LogEvent(
        "expansion_unlocked", ("total_unlocked", unlockedExpansions), ("island", $"{island}"), ("total_island_expansions", allExpansions),
        ("currency_type", cost.Name), ("currency_amount", cost.Value));

    /// <param name="expansions">How many expansions the player has bought with any currency.</param>
    /// <param name="newCount">How many of the expansions were bought with gold.</param>
    public static void ExpansionBoughtWithGold(int expansions, int newCount)
    {
        LogEventsWhenPassingThreshold(ExpansionsWithGold, newCount - 1, newCount);
        LogCount("purchase_expansion_with_gold", newCount);
        if (expansions is >= 1 and <= 3)
            LogEvent($"{(expansions == 1 ? "first" : expansions == 2 ? "second" : "third")}_expansion_bought_with_gold");
    }

    public static void ExpansionBoughtWithCash(int newCount) => LogCount("purchase_expansion_with_cash", newCount);

    public static void FirstExpansionBought(int sessionCount) =>
        LogEvent($"first_expansion_bought_in_session_{(sessionCount < 5 ? sessionCount : "5_plus")}");
}
