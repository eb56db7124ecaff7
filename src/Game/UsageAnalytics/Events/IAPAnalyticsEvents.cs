namespace Harborside.Game.UsageAnalytics;

/// <summary>Reports how players use the store.</summary>
public static class IAPAnalyticsEvents
{
    private static readonly (long Threshold, string Name)[] TabsOpened = [(5, "conv_opened_iap_shop_5_times")];

    private static readonly (long Threshold, string Name)[] MoneyThresholds = [(25, "conv_iap_atleast_25_dollar"), (50, "conv_iap_atleast_50_dollar")];

    // The first purchase in each of the first three sessions.
    private static readonly (long Threshold, string Name)[][] ConsumedInSession =
    [
        [(1, "session_1_iap_purchased_1")], [(1, "session_2_iap_purchased_1")], [(1, "session_3_iap_purchased_1")],
    ];

    public static void IAPConsumed(int newCount, int sessionCount)
    {
        if (sessionCount >= 1 && sessionCount <= ConsumedInSession.Length)
            Analytics.LogEventsWhenPassingThreshold(ConsumedInSession[sessionCount - 1], newCount - 1, newCount);
    }

    /// <summary>For stores that take money. Fractions of a dollar don't count.</summary>
    public static void MoneySpent(decimal newDollars, decimal oldDollars) =>
        Analytics.LogEventsWhenPassingThreshold(MoneyThresholds, oldDollars.ToLongSafe(), newDollars.ToLongSafe());

    public static void IAPTabOpened(int newCount) => Analytics.LogEventsWhenPassingThreshold(TabsOpened, newCount - 1, newCount);
}
