using Harborside.Game.Economy;

namespace Harborside.Game.UsageAnalytics;

public static partial class Analytics
{
    private static readonly (long Threshold, string Name)[] CurrencyShopInSession1 = [(5, "session_1_currency_menu_watched_5")];

    private static readonly (long Threshold, string Name)[] CurrencyShopInSessions1And2 = [(5, "session_1_or_2_currency_menu_watched_5")];

    private static readonly (long Threshold, string Name)[] CurrencyShopInWeek1 = [(10, "week_1_currency_menu_watched_10")];

    public static void CurrencyMenuWatched(TimeSpan sinceCleanGame, int sessionCount, int newCount)
    {
        foreach (var minutes in new[] { 5, 10, 15 })
        {
            if ((int)sinceCleanGame.TotalMinutes <= minutes)
                LogEvent($"visited_currency_shop_within_{minutes}m");
        }
        if (sessionCount == 1)
            LogEventsWhenPassingThreshold(CurrencyShopInSession1, newCount - 1, newCount);
        if (sessionCount is 1 or 2)
            LogEventsWhenPassingThreshold(CurrencyShopInSessions1And2, newCount - 1, newCount);
        if (sinceCleanGame.Days <= 7)
            LogEventsWhenPassingThreshold(CurrencyShopInWeek1, newCount - 1, newCount);
    }

    public static void WoodenTreasureChestOpen(bool isVideoWatched, int newCount) => LogCount(
        "purchase_treasure_chest", newCount,
        ("chest_type", $"{TreasureChestType.Wooden}"), ("purchased_with", isVideoWatched ? "video" : "free"));

    public static void TreasureChestPurchasedWithKeys(TreasureChestType type, Currency cost, int newCount) => LogCount(
        "purchase_treasure_chest", newCount, [("chest_type", $"{type}"), .. Describe(cost), ("purchased_with", "keys")]);

    public static void TreasureChestPurchasedWithoutKeys(TreasureChestType type, int newCount) => LogCount(
        "purchase_treasure_chest", newCount, ("chest_type", $"{type}"), ("purchased_with", "iap"));

    public static void KeyDealPurchased(string building, Currency cost) =>
        LogEvent("key_deal_purchased", [("building_name", building), .. Describe(cost)]);

    public static void OneTimeOfferBuildingPurchased(string building, Currency cost, int newCount) => LogCount(
        "one_time_offer_building_purchased", newCount, [("building_name", building), .. Describe(cost)]);

    /// <param name="price">The price as it was shown to the player.</param>
    public static void OneTimeOfferTreasureChestPurchased(TreasureChestType type, string price, int newCount) => LogCount(
        "one_time_offer_treasure_chest_purchased", newCount, ("chest_type", $"{type}"), ("chest_cost", price));

    /// <summary>Reports that the player has clicked the price of a chest that is offered once.</summary>
    public static void OneTimeOfferIAPIntentTreasureChest() => LogEvent("one_time_offer_iap_intent_treasurechest");

    public static void LogOneTimeOfferTreasureChestView(TreasureChestType type, int level) =>
        LogEvent("one_time_offer_treasure_chest_seen", ("offer_name", $"{type}"), ("level", level));

    public static void LogOneTimeOfferBuildingView(string building, int level) =>
        LogEvent("one_time_offer_building_seen", ("offer_name", building), ("level", level));

    /// <summary>Reports that an offer was shown.</summary>
    public static void PresentOffer(string id) => LogEvent("present_offer", ("id", id));

    public static void CraneOfferStarted() => LogEvent("crane_offer_started");

    public static void CraneOfferIAPPurchased() => LogEvent("crane_offer_iap_purchased");

    public static void SubscriptionStarted(string identifier) => LogEvent("subscription_started", ("subscription_identifier", identifier));

    public static void SubscriptionEnded(string identifier) => LogEvent("subscription_ended", ("subscription_identifier", identifier));

    public static void GiftCodeRedeemed() => LogEvent("giftcode_redeemed");

    /// <param name="code">The code of the link that has given a reward.</param>
    public static void DeepLinkRewardClaimed(string code) => LogEvent("deep_link_reward_claimed", ("deep_link_identifier", code));
}
