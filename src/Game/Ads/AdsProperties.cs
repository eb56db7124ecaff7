using Harborside.Game.Persistence;

namespace Harborside.Game.Ads;

/// <summary>Limits how often an ad placement can show a video.</summary>
public class VideoAdsProperties(IPropertyDictionary group)
{
    /// <summary>How long the placement is unavailable in a new game, in seconds.</summary>
    public int UnlockSeconds { get; } = group.GetProperty<int>("unlockSeconds");

    /// <summary>The minimum time between two videos, in seconds.</summary>
    public double TimeoutSeconds { get; } = group.GetProperty<double>("timeoutSeconds");

    public int TimespanDurationHours { get; } = group.GetProperty<int>("timespanDurationHours");

    /// <summary>The maximum number of videos in <see cref="TimespanDurationHours"/>; 0 means that none are shown.</summary>
    public int MaxVideosPerTimespan { get; } = group.GetProperty<int>("maxVideosPerTimespan");
}

public sealed class RewardedInterstitialAdsProperties(IPropertyDictionary group) : VideoAdsProperties(group)
{
    /// <summary>The time until the video starts automatically.</summary>
    public int CountdownSeconds { get; } = group.GetProperty<int>("countdownSeconds");
}

/// <summary>Limits when the game can show a video without being asked.</summary>
public sealed class InterstitialAdsProperties(IPropertyDictionary group)
{
    public int IngameIntervalSeconds { get; } = group.GetProperty<int>("ingameIntervalSeconds");

    public int IngameMinutesPlayed { get; } = group.GetProperty<int>("ingameMinutesPlayed");

    public int LevelAmount { get; } = group.GetProperty<int>("levelAmount");

    public int LevelMinutesPlayed { get; } = group.GetProperty<int>("levelMinutesPlayed");

    public int MaxPerSession { get; } = group.GetProperty<int>("maxPerSession");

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
