using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.Ads;

/// <summary>How often one place may show a film.</summary>
public class VideoAdsProperties(IPropertyDictionary group)
{
    /// <summary>Counted from the first time that the game knew the place.</summary>
    public int UnlockSeconds { get; } = group.GetProperty<int>("unlockSeconds");

    /// <summary>From the end of one film to the next.</summary>
    public double TimeoutSeconds { get; } = group.GetProperty<double>("timeoutSeconds");

    public int TimespanDurationHours { get; } = group.GetProperty<int>("timespanDurationHours");

    /// <summary>0 means never.</summary>
    public int MaxVideosPerTimespan { get; } = group.GetProperty<int>("maxVideosPerTimespan");
}

public sealed class RewardedInterstitialAdsProperties(IPropertyDictionary group) : VideoAdsProperties(group)
{
    /// <summary>Until the film starts by itself.</summary>
    public int CountdownSeconds { get; } = group.GetProperty<int>("countdownSeconds");
}

/// <summary>When the game may show a film that nobody asked for.</summary>
public sealed class InterstitialAdsProperties(IPropertyDictionary group)
{
    public int IngameIntervalSeconds { get; } = group.GetProperty<int>("ingameIntervalSeconds");

    public int IngameMinutesPlayed { get; } = group.GetProperty<int>("ingameMinutesPlayed");

    public int LevelAmount { get; } = group.GetProperty<int>("levelAmount");

    public int LevelMinutesPlayed { get; } = group.GetProperty<int>("levelMinutesPlayed");

    public int MaxPerSession { get; } = group.GetProperty<int>("maxPerSession");

    public int CooldownAfterIapSeconds { get; } = group.GetProperty<int>("cooldownAfterIapSeconds");
}

/// <summary>The rules of all places for films.</summary>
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
