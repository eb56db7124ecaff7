using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Shop;

/// <summary>Reports to analytics what happens to starter packs.</summary>
public static class StarterPackAnalytics
{
    public static void StarterPackStarted(StarterPack pack) => LogEvent("starter_pack_started", pack);

    public static void StarterPackExpired(StarterPack pack) => LogEvent("starter_pack_expired", pack);

    public static void StarterPackPurchased(StarterPack pack) => LogEvent("starter_pack_purchased", pack);

    private static void LogEvent(string name, StarterPack pack)
    {
        var (iap, iapFullPrice) = pack.GetGameProductNames();
        Analytics.LogEvent(name, ("id", pack.Id), ("iap", iap), ("iap_full_price", iapFullPrice));
    }
}
