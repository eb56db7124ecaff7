using Harborside.Game.Core;

namespace Harborside.Game.Ads;

/// <summary>The ad placement for videos that are shown without being asked for. Their number in each session is limited.</summary>
public sealed class InterstitialAdsManager(InterstitialAdsProperties properties, AdProviderPool pool, GameStats gameStats)
{
    private int _shownInSession;

    public bool IsReady => _shownInSession < properties.MaxPerSession && pool.IsReady;

    /// <summary>Starts a video. Returns whether that worked.</summary>
    public bool ShowAd()
    {
        if (!IsReady)
            return false;
        gameStats.InterstitialOpened();
        pool.ShowAd(VideoSource.Interstitial, isWatched =>
        {
            _shownInSession++;
            gameStats.InterstitialWatched(isWatched);
        });
        return true;
    }
}
