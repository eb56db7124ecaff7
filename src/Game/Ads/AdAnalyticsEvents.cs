using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.Ads;

/// <summary>Reports which ads players open, watch to the end or cancel.</summary>
public static class AdAnalyticsEvents
{
    private static readonly (long Threshold, string Name)[] Videos =
    [
        (1, "video_watched_1"), (25, "video_watched_25"), (50, "video_watched_50"), (100, "video_watched_100"), (200, "video_watched_200"),
    ];

    private static readonly (long Threshold, string Name)[] Interstitials = [(1, "interstitial_watched_1")];

    private static readonly (long Threshold, string Name)[] RewardedInterstitials = [(1, "rewarded_interstitial_watched_1")];

    public static void VideoOpened(int newCount, VideoSource source) => Log("video_opened", newCount, source);

    public static void VideoWatched(int newCount, VideoSource source)
    {
        Log("video_watched", newCount, source);
        Analytics.LogEventsWhenPassingThreshold(Videos, newCount - 1, newCount);
    }

    public static void VideoCanceled(int newCount, VideoSource source) => Log("video_canceled", newCount, source);

    public static void RewardedInterstitialOpened(int newCount, VideoSource source) =>
        Log("rewarded_interstitial_opened", newCount, source);

    public static void RewardedInterstitialWatched(int newCount, VideoSource source)
    {
        Log("rewarded_interstitial_watched", newCount, source);
        Analytics.LogEventsWhenPassingThreshold(RewardedInterstitials, newCount - 1, newCount);
    }

    public static void RewardedInterstitialCanceled(int newCount, VideoSource source) =>
        Log("rewarded_interstitial_canceled", newCount, source);

    public static void AppOpenAdOpened(int newCount, VideoSource source) => Log("app_open_ad_opened", newCount, source);

    public static void AppOpenAdWatched(int newCount, VideoSource source) => Log("app_open_ad_watched", newCount, source);

    public static void AppOpenAdCanceled(int newCount, VideoSource source) => Log("app_open_ad_canceled", newCount, source);

    public static void InterstitialOpened(int newCount) => Analytics.LogCount("interstitial_Opened", newCount);

    public static void InterstitialWatched(int newCount)
    {
        Analytics.LogCount("interstitial_watched", newCount);
        Analytics.LogEventsWhenPassingThreshold(Interstitials, newCount - 1, newCount);
    }

    /// <summary>Reports what an ad has earned. Ad networks call this and <see cref="AdmobAdImpression"/> for each paid ad.</summary>
    /// <param name="micros">The amount, in millionths of the currency.</param>
    /// <param name="precision">How exact the amount is, such as "Estimated".</param>
    public static void AdmobAdRevenue(long micros, string currency, string precision, VideoSource source, AdType type) => Analytics.LogEvent(
        "ad_revenue", ("revenue", micros), ("currency", currency), ("precision", precision), ("video_source", source), ("ad_type", $"{type}"));

    /// <param name="adapter">The part of the network that has delivered the ad.</param>
    /// <inheritdoc cref="AdmobAdRevenue"/>
    public static void AdmobAdImpression(long micros, string currency, string adUnitId, string adapter, string adSource, AdType type) =>
        Analytics.LogEvent(
            "tx_ad_impression", ("value", micros / 1_000_000.0), ("currency", currency), ("ad_source", adSource), ("ad_unit_name", adUnitId),
            ("ad_platform", adapter), ("ad_format", type));

    public static void HUDVideoButtonShown() => Analytics.LogEvent("hud_countdown_timer_show");

    public static void HUDVideoButtonClicked() => Analytics.LogEvent("hud_countdown_timer_clicked");

    private static void Log(string name, int newCount, VideoSource source) =>
        Analytics.LogCount(name, newCount, ("video_source", source));
}
