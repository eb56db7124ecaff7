using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Ads;

/// <summary>Offers more of a reward for a video that starts by itself after a countdown.</summary>
/// <param name="currencies">What the video adds.</param>
/// <param name="callback">Told whether the video was watched.</param>
public sealed class RewardedInterstitialPopupRequest(
    RewardedInterstitialAdsManager rewardedInterstitialAdsManager,
    Currencies currencies,
    VideoSource videoSource,
    ILocalizedString title,
    ILocalizedString description,
    Action<bool> callback)
    : PopupRequest(PopupDismissableType.BackButton)
{
    public RewardedInterstitialAdsManager RewardedInterstitialAdsManager => rewardedInterstitialAdsManager;

    public Currencies Currencies => currencies;

    public VideoSource VideoSource => videoSource;

    public ILocalizedString Title => title;

    public ILocalizedString Description => description;

    public Action<bool> Callback => callback;
}
