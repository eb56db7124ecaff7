using Harborside.Game.Core;

namespace Harborside.Game.Ads;

/// <summary>An ad placement for rewarded videos that start automatically after a countdown.</summary>
public class RewardedInterstitialAdsManager(AdPlacement? placement = null) : BaseAdsManager(placement, AdType.RewardedInterstitial)
{
    public int CountdownSeconds { get; } = (placement?.Properties as RewardedInterstitialAdsProperties)?.CountdownSeconds ?? 0;

    protected override void TrackAdOpen(GameStats stats, VideoSource source) => stats.RewardedInterstitialOpened(source);

    protected override void TrackAdWatch(GameStats stats, VideoSource source, bool isCompleted) =>
        stats.RewardedInterstitialWatched(source, isCompleted);
}
