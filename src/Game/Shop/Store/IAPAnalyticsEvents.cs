using Harborside.Game.Analytics;

namespace Harborside.Game.Shop;

/// <summary>Reports how players come to buy with real money.</summary>
public static class IAPAnalyticsEvents
{
    private static readonly (long Threshold, string Name)[] TabsOpened = [(5, "conv_opened_iap_shop_5_times")];

    public static void IAPTabOpened(int newCount) => AnalyticsEvents.LogEventsWhenPassingThreshold(TabsOpened, newCount - 1, newCount);
}
