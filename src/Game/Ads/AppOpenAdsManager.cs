using Harborside.Game.Core;

namespace Harborside.Game.Ads;

/// <summary>Shows a video when the player returns to the minimised game, if the game data allows that.</summary>
public sealed class AppOpenAdsManager(AdPlacement placement) : BaseAdsManager(placement, AdType.AppOpen)
{
    public void ApplicationPause(bool isPaused)
    {
        if (!isPaused && IsReady)
            ShowAd(callback: null, VideoSource.AppOpen);
    }

    protected override void TrackAdOpen(GameStats stats, VideoSource source) => stats.AppOpenAdOpened(source);

    protected override void TrackAdWatch(GameStats stats, VideoSource source, bool isCompleted) =>
        stats.AppOpenAdWatched(source, isCompleted);
}
