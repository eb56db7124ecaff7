using Harborside.Game.Ads;

namespace Harborside.Game.Core;

public sealed partial class GameStats
{
    private readonly TrackedIntProperty _videosOpened = counters.Int("NumberOfVideosOpened");
    private readonly TrackedIntProperty _videosWatched = counters.Int("GoldVideosWatched");
    private readonly TrackedIntProperty _videosCanceled = counters.Int("NumberOfVideosCanceled");
    private readonly TrackedIntProperty _interstitialsOpened = counters.Int("NumberOfInterstitialsOpened");
    private readonly TrackedIntProperty _interstitialsWatched = counters.Int("InterstitialsWatched");
    private readonly TrackedIntProperty _rewardedInterstitialsOpened = counters.Int("NumberOfRewardedInterstitialsOpened");
    private readonly TrackedIntProperty _rewardedInterstitialsWatched = counters.Int("RewardedInterstitialsWatched");
    private readonly TrackedIntProperty _rewardedInterstitialsCanceled = counters.Int("NumberOfRewardedInterstitialsCanceled");
    private readonly TrackedIntProperty _appOpenAdsOpened = counters.Int("AppOpenAdsOpened");
    private readonly TrackedIntProperty _appOpenAdsWatched = counters.Int("AppOpenAdsWatched");
    private readonly TrackedIntProperty _appOpenAdsCanceled = counters.Int("AppOpenAdsCanceled");

    public int NumberOfVideosOpened => _videosOpened.Value;

    public int NumberOfVideosWatched => _videosWatched.Value;

    public int NumberOfVideosCanceled => _videosCanceled.Value;

    public int NumberOfInterstitialsOpened => _interstitialsOpened.Value;

    public int NumberOfInterstitialsWatched => _interstitialsWatched.Value;

    public int NumberOfRewardedInterstitialsOpened => _rewardedInterstitialsOpened.Value;

    public int NumberOfRewardedInterstitialsWatched => _rewardedInterstitialsWatched.Value;

    public int NumberOfRewardedInterstitialsCanceled => _rewardedInterstitialsCanceled.Value;

    public int NumberOfAppOpenAdsOpened => _appOpenAdsOpened.Value;

    public int NumberOfAppOpenAdsWatched => _appOpenAdsWatched.Value;

    public int NumberOfAppOpenAdsCanceled => _appOpenAdsCanceled.Value;

    public void VideoOpened(VideoSource source) => AdAnalyticsEvents.VideoOpened(_videosOpened.Increment(), source);

    public void VideoWatched(VideoSource source, bool isCompleted)
    {
        if (isCompleted)
            AdAnalyticsEvents.VideoWatched(_videosWatched.Increment(), source);
        else
            AdAnalyticsEvents.VideoCanceled(_videosCanceled.Increment(), source);
    }

    public void RewardedInterstitialOpened(VideoSource source) =>
        AdAnalyticsEvents.RewardedInterstitialOpened(_rewardedInterstitialsOpened.Increment(), source);

    public void RewardedInterstitialWatched(VideoSource source, bool isCompleted)
    {
        if (isCompleted)
            AdAnalyticsEvents.RewardedInterstitialWatched(_rewardedInterstitialsWatched.Increment(), source);
        else
            AdAnalyticsEvents.RewardedInterstitialCanceled(_rewardedInterstitialsCanceled.Increment(), source);
    }

    public void AppOpenAdOpened(VideoSource source) => AdAnalyticsEvents.AppOpenAdOpened(_appOpenAdsOpened.Increment(), source);

    public void AppOpenAdWatched(VideoSource source, bool isCompleted)
    {
        if (isCompleted)
            AdAnalyticsEvents.AppOpenAdWatched(_appOpenAdsWatched.Increment(), source);
        else
            AdAnalyticsEvents.AppOpenAdCanceled(_appOpenAdsCanceled.Increment(), source);
    }

    public void InterstitialOpened() => AdAnalyticsEvents.InterstitialOpened(_interstitialsOpened.Increment());

    /// <summary>Counts an interstitial ad, unless the player has closed it early.</summary>
    public void InterstitialWatched(bool isCompleted)
    {
        if (isCompleted)
            AdAnalyticsEvents.InterstitialWatched(_interstitialsWatched.Increment());
    }
}
