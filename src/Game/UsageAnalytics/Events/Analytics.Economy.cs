using Harborside.Game.Economy;

namespace Harborside.Game.UsageAnalytics;

public static partial class Analytics
{
    private static readonly (long Threshold, string Name)[] Speedups =
        [(1, "speedup_1"), (5, "speedup_5"), (10, "speedup_10"), (20, "speedup_20")];

    private static readonly (long Threshold, string Name)[] Levels =
        [(15, "level_reached_15"), (25, "level_reached_25"), (35, "level_reached_35")];

    private static readonly (long Threshold, string Name)[] LevelsInSession1 =
        [(10, "session_1_level_10"), (15, "session_1_level_15"), (20, "session_1_level_20")];

    private static readonly (long Threshold, string Name)[] LevelsInSession2 =
        [(10, "session_2_level_10"), (15, "session_2_level_15"), (20, "session_2_level_20")];

    private static readonly (long Threshold, string Name)[] Gold =
        [(25, "spend_gold_25"), (100, "spend_gold_100"), (500, "spend_gold_500"), (1000, "spend_gold_1000"), (5000, "spend_gold_5000")];

    private static readonly (long Threshold, string Name)[] GoldInSession1 =
        [(10, "session_1_spend_gold_10"), (50, "session_1_spend_gold_50"), (100, "session_1_spend_gold_100")];

    private static readonly (long Threshold, string Name)[] GoldInSession2 =
        [(10, "session_2_spend_gold_10"), (50, "session_2_spend_gold_50"), (100, "session_2_spend_gold_100")];

    /// <summary>Reports that the player has earned gold. Other currencies are ignored.</summary>
    /// <param name="total">The player's balance afterwards.</param>
    public static void EarnVirtualCurrency(Currency currency, CurrenciesEarnedReason reason, long total)
    {
        if (currency.IsMatchingName(CurrencyType.Gold) && currency.Value != 0)
            LogEvent("earn_virtual_currency", [.. Describe(currency), ("item_name", $"{reason}"), ("total", total)]);
    }

    /// <summary>Reports that the player has spent gold. Other currencies are ignored.</summary>
    public static void SpendVirtualCurrency(Currency currency, CurrenciesSpentReason reason)
    {
        if (currency.IsMatchingName(CurrencyType.Gold) && currency.Value != 0)
            LogEvent("spend_virtual_currency", [.. Describe(currency), ("item_name", $"{reason}")]);
    }

    /// <param name="oldTotal">The gold spent since the game was begun, before this purchase.</param>
    public static void GoldSpent(long oldTotal, long newTotal, int sessionCount)
    {
        if (sessionCount == 1)
            LogEventsWhenPassingThreshold(GoldInSession1, oldTotal, newTotal);
        else if (sessionCount == 2)
            LogEventsWhenPassingThreshold(GoldInSession2, oldTotal, newTotal);
        LogEventsWhenPassingThreshold(Gold, oldTotal, newTotal);
    }

    public static void Speedup(int newCount, int sessionCount, bool containsGold)
    {
        if (sessionCount == 1)
            LogCount("session_1_speedup", newCount);
        if (containsGold)
            LogCount("speedup_gold", newCount, ("session_count", sessionCount));
        LogEventsWhenPassingThreshold(Speedups, newCount - 1, newCount);
    }

    public static void LevelUp(
        int oldLevel, int newLevel, int population, int happiness, int jobs, long totalMinutesPlayed, int sessionCount)
    {
        LogEvent("level_up", ("level", newLevel));
        LogEventsWhenPassingThreshold(Levels, oldLevel, newLevel);
        LevelStats(newLevel, population, happiness, jobs, totalMinutesPlayed);
        if (sessionCount == 1)
            LogEventsWhenPassingThreshold(LevelsInSession1, oldLevel, newLevel);
        else if (sessionCount == 2)
            LogEventsWhenPassingThreshold(LevelsInSession2, oldLevel, newLevel);
    }

    public static void LevelStats(int level, int population, int happiness, int jobs, long minutesPlayed) => LogEvent(
        "level_stats", ("level", level), ("population", population), ("happiness", happiness), ("jobs", jobs), ("minutes_played", minutesPlayed));

    public static void WheelOfFortuneEarned(Currencies currencies)
    {
        if (currencies.KeyCount == 0)
            LogWheelOfFortune("wheel_of_fortune_earned", new Currency("empty", 0));
        foreach (var currency in currencies)
            LogWheelOfFortune("wheel_of_fortune_earned", currency);
    }

    public static void WheelOfFortuneSpent(Currencies currencies)
    {
        foreach (var currency in currencies)
            LogWheelOfFortune("wheel_of_fortune_spent", currency);
    }

    public static void QuestAccepted(string quest, int newCount) => LogCount("quest_accepted", newCount, ("quest", quest));

    public static void QuestRewardClaimed(string quest, int newCount) => LogCount("quest_reward_claimed", newCount, ("quest", quest));

    private static IEnumerable<(string Key, object? Value)> Describe(Currency currency) =>
        [("virtual_currency_name", currency.Name), ("value", currency.Value)];

    private static void LogWheelOfFortune(string name, Currency currency) =>
        LogEvent(name, ("currency_type", currency.Name), ("currency_amount", currency.Value));
}
