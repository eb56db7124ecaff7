using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Ads;

/// <summary>Offers more of a reward for a video that starts by itself after a countdown.</summary>
/// <param name="currencies">What the video adds.</param>
/// <param name="callback">Told once whether the video was watched, whoever closes the offer.</param>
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

    public ILocalizedString Title => title;

    public ILocalizedString Description => description;

    /// <summary>Whether a video has begun.</summary>
    /// <param name="onEnded">Told whether it was watched to its end.</param>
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

    // A video that still runs brings what it has promised.
    public override void End()
    {
        _hasEnded = true;
        if (!_isRunning)
            callback(_isWatched);
    }
}
