using Harborside.Game.Backend;
using Harborside.Game.Core;

namespace Harborside.Game.Ads;

/// <summary>The place for films that nobody asked for: a few in each session.</summary>
public sealed class InterstitialAdsManager(InterstitialAdsProperties properties, AdProviderPool pool, GameStats gameStats)
{
    private int _shownInSession;

    public bool IsReady => _shownInSession < properties.MaxPerSession && pool.IsReady;

    /// <summary>Whether one is on screen now.</summary>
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
