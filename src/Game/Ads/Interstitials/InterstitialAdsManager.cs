using Harborside.Game.Core;

namespace Harborside.Game.Ads;

/// <summary>The place for films that nobody asked for: a few in each session, and none while somebody forbids them.</summary>
public sealed class InterstitialAdsManager(InterstitialAdsProperties properties, AdProviderPool pool, GameStats gameStats)
{
    private readonly HashSet<object> _disableRequesters = [];
    private int _shownInSession;

    public bool IsReady => _disableRequesters.Count == 0 && _shownInSession < properties.MaxPerSession && pool.IsReady(AdType.Interstitial);

    public void PushDisableInterstitialsRequest(object requester) => _disableRequesters.Add(requester);

    public void PopDisableInterstitialsRequest(object requester) => _disableRequesters.Remove(requester);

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
