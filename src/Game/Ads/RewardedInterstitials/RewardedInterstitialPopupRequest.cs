using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Ads;

/// <summary>Offers an additional reward for a video that starts automatically after a countdown.</summary>
/// <param name="currencies">The additional reward.</param>
/// <param name="callback">Called once with whether the video was watched, however the popup was closed.</param>
public sealed class RewardedInterstitialPopupRequest(
    RewardedInterstitialAdsManager rewardedInterstitialAdsManager,
    Currencies currencies,
    VideoSource videoSource,
    ILocalizedString title,
    ILocalizedString description,
    Action<bool> callback)
    : PopupRequest(PopupDismissableType.BackButton)
{
    private bool _isRunning, _isWatched, _hasEnded;

    public RewardedInterstitialAdsManager RewardedInterstitialAdsManager => rewardedInterstitialAdsManager;

    public Currencies Currencies => currencies;

    public VideoSource VideoSource => videoSource;

    public ILocalizedString Title => title;

    public ILocalizedString Description => description;

    /// <summary>Starts the video. Returns whether that worked.</summary>
    /// <param name="onEnded">Called with whether the video was watched to its end.</param>
    public bool Watch(Action<bool> onEnded)
    {
        _isRunning = true;
        return rewardedInterstitialAdsManager.ShowAd(
            isWatched =>
            {
                (_isRunning, _isWatched) = (false, isWatched);
                if (_hasEnded)
                    callback(isWatched);
                else
                    onEnded(isWatched);
            },
            videoSource);
    }

    // If a video is still running, its end calls the callback.
    public override void End()
    {
        _hasEnded = true;
        if (!_isRunning)
            callback(_isWatched);
    }
}
