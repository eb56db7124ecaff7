using Harborside.Game.Backend;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Ads;

/// <summary>A place for films that bring the player something.</summary>
public class BaseVideoAdsManager(AdPlacement? placement = null, PopupManager? popupManager = null) : BaseAdsManager(placement)
{
    /// <summary>Asks first. Who says no hears nothing more of it.</summary>
    /// <param name="gain">What there is for it.</param>
    public void ShowAdWithConfirmation(Action<bool>? callback, VideoSource source, ILocalizedString gain, ILocalizedString body, Sprite icon) =>
        popupManager!.RequestInActiveSequence(new GenericPopupRequest("watch_video_confirm")
            .SetTexts(Localization.Key("watch_video"), body, subtitle: gain)
            .SetIcon(icon)
            .SetLeftButton(Localization.Key("watch"), () => Watch(callback, source), icon: Resources.Pictures["icon-video"])
            .SetRightCancelButton());

    protected override void TrackAdOpen(GameStats stats, VideoSource source) => stats.VideoOpened(source);

    protected override void TrackAdWatch(GameStats stats, VideoSource source, bool isCompleted) => stats.VideoWatched(source, isCompleted);

    // The last film may have gone while the player thought about it.
    private void Watch(Action<bool>? callback, VideoSource source)
    {
        if (!ShowAd(callback, source))
            popupManager!.RequestInActiveSequence(CreateNoFilmPopup());
    }
}
