using Harborside.Game.Backend;
using Harborside.Game.Core;

namespace Harborside.Game.Ads;

/// <summary>A place for films that start by themselves after a countdown and bring the player something.</summary>
public class RewardedInterstitialAdsManager(AdPlacement? placement = null) : BaseAdsManager(placement)
{
    public int CountdownSeconds { get; } = (placement?.Properties as RewardedInterstitialAdsProperties)?.CountdownSeconds ?? 0;

    protected override void TrackAdOpen(GameStats stats, VideoSource source) => stats.RewardedInterstitialOpened(source);

    protected override void TrackAdWatch(GameStats stats, VideoSource source, bool isCompleted) =>
        stats.RewardedInterstitialWatched(source, isCompleted);
}
