using Harborside.Game.Core;

namespace Harborside.Game.Ads;

/// <summary>The ad placement for videos that are shown without being asked for. Their number in each session is limited.</summary>
public sealed class InterstitialAdsManager(InterstitialAdsProperties properties, AdProviderPool pool, GameStats gameStats)
{
    private readonly AdProviderCollection _ads = new(pool, AdType.Interstitial);
    private readonly HashSet<object> _disableRequesters = [];
    private int _shownInSession;

    /// <summary>Raised when <see cref="IsReady"/> may have changed.</summary>
    public event Action? AvailabilityChangedEvent
    {
        add => _ads.AvailabilityChangedEvent += value;
        remove => _ads.AvailabilityChangedEvent -= value;
    }

    public bool IsReady => _shownInSession < properties.MaxPerSession && _disableRequesters.Count == 0 && _ads.IsReady;

    /// <summary>Prevents these videos until the same requester calls <see cref="PopDisableInterstitialsRequest"/>.</summary>
    public void PushDisableInterstitialsRequest(object requester) => _disableRequesters.Add(requester);

    public void PopDisableInterstitialsRequest(object requester) => _disableRequesters.Remove(requester);

    /// <summary>Starts a video. Returns whether that worked.</summary>
    public bool ShowAd()
    {
        if (!IsReady || !_ads.ShowAd(OnEnded, VideoSource.Interstitial))
            return false;
        gameStats.InterstitialOpened();
        return true;

        void OnEnded(bool isWatched)
        {
            _shownInSession++;
            gameStats.InterstitialWatched(isWatched);
        }
    }
}
