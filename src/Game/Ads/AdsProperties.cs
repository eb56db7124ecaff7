using Harborside.Game.Persistence;

namespace Harborside.Game.Ads;

/// <summary>Limits how often an ad placement can show a video.</summary>
[BalancePropertyClass("videoAds1", IsBaseKey = true)]
[BalancePropertyClass("videoAds2", IsBaseKey = true)]
[BalancePropertyClass("videoAds3", IsBaseKey = true)]
[BalancePropertyClass("appOpenAds", IsBaseKey = true)]
[BalancePropertyClass("woodenChestVideoAds", IsBaseKey = true)]
[BalancePropertyClass("eventIslandVideoAds", IsBaseKey = true)]
public class VideoAdsProperties(IPropertyDictionary group)
{
    /// <summary>How long the placement is unavailable in a new game, in seconds.</summary>
    [BalanceProperty("unlockSeconds")]
    public int UnlockSeconds { get; } = group.GetProperty<int>("unlockSeconds");

    /// <summary>The minimum time between two videos, in seconds.</summary>
    [BalanceProperty("timeoutSeconds")]
    public double TimeoutSeconds { get; } = group.GetProperty<double>("timeoutSeconds");

    [BalanceProperty("timespanDurationHours")]
    public int TimespanDurationHours { get; } = group.GetProperty<int>("timespanDurationHours");

    /// <summary>The maximum number of videos in <see cref="TimespanDurationHours"/>; 0 means that none are shown.</summary>
    [BalanceProperty("maxVideosPerTimespan")]
    public int MaxVideosPerTimespan { get; } = group.GetProperty<int>("maxVideosPerTimespan");
}

[BalancePropertyClass("rewardedInterstitialAds", IsBaseKey = true)]
[BalancePropertyClass("rewardedInterstitialLevelUpAds", IsBaseKey = true)]
public sealed class RewardedInterstitialAdsProperties(IPropertyDictionary group) : VideoAdsProperties(group)
{
    /// <summary>The time until the video starts automatically.</summary>
    [BalanceProperty("countdownSeconds")]
    public int CountdownSeconds { get; } = group.GetProperty<int>("countdownSeconds");
}

/// <summary>Limits when the game can show a video without being asked.</summary>
[BalancePropertyClass("interstitialAds", IsBaseKey = true)]
public sealed class InterstitialAdsProperties(IPropertyDictionary group)
{
    [BalanceProperty("ingameIntervalSeconds")]
    public int IngameIntervalSeconds { get; } = group.GetProperty<int>("ingameIntervalSeconds");

    [BalanceProperty("ingameMinutesPlayed")]
    public int IngameMinutesPlayed { get; } = group.GetProperty<int>("ingameMinutesPlayed");

    [BalanceProperty("levelAmount")]
    public int LevelAmount { get; } = group.GetProperty<int>("levelAmount");

    [BalanceProperty("levelMinutesPlayed")]
    public int LevelMinutesPlayed { get; } = group.GetProperty<int>("levelMinutesPlayed");

    [BalanceProperty("maxPerSession")]
    public int MaxPerSession { get; } = group.GetProperty<int>("maxPerSession");

    [BalanceProperty("cooldownAfterIapSeconds")]
    public int CooldownAfterIapSeconds { get; } = group.GetProperty<int>("cooldownAfterIapSeconds");
}

/// <summary>The limits of all ad placements.</summary>
public sealed class AdsProperties(IPropertyDictionaryRoot root) : IPropertyGroup<AdsProperties>
{
    public VideoAdsProperties VideoAds1 { get; } = new(root.GetPropertyDictionary("videoAds1"));

    public VideoAdsProperties VideoAds2 { get; } = new(root.GetPropertyDictionary("videoAds2"));

    public VideoAdsProperties VideoAds3 { get; } = new(root.GetPropertyDictionary("videoAds3"));

    public RewardedInterstitialAdsProperties RewardedInterstitial { get; } = new(root.GetPropertyDictionary("rewardedInterstitialAds"));

    public RewardedInterstitialAdsProperties RewardedInterstitialLevelUp { get; } =
        new(root.GetPropertyDictionary("rewardedInterstitialLevelUpAds"));

    public VideoAdsProperties AppOpen { get; } = new(root.GetPropertyDictionary("appOpenAds"));

    public InterstitialAdsProperties Interstitial { get; } = new(root.GetPropertyDictionary("interstitialAds"));

    public static AdsProperties Create(IPropertyDictionaryRoot root, Properties properties) => new(root);
}
