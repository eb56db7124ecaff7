using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Ads;

/// <summary>An ad placement for videos that give the player a reward.</summary>
public class BaseVideoAdsManager(AdPlacement? placement = null, PopupManager? popupManager = null) : BaseAdsManager(placement, AdType.Video)
{
    /// <summary>Whether the player has to confirm before a video starts.</summary>
    public virtual bool RequireVideoConfirmation => true;

    /// <summary>Asks the player before the video starts. If the player declines, the callback isn't called.</summary>
    /// <param name="gain">The text that names the reward.</param>
    public void ShowAdWithConfirmation(Action<bool>? callback, VideoSource source, ILocalizedString gain, ILocalizedString body, Sprite icon) =>
        popupManager!.RequestInActiveSequence(new GenericPopupRequest("watch_video_confirm")
            .SetTexts(Localization.Key("watch_video"), body, subtitle: gain)
            .SetIcon(icon)
            .SetLeftButton(Localization.Key("watch"), () => Watch(callback, source), icon: Resources.Pictures["icon-video"])
            .SetRightCancelButton());

    protected override void TrackAdOpen(GameStats stats, VideoSource source) => stats.VideoOpened(source);

    protected override void TrackAdWatch(GameStats stats, VideoSource source, bool isCompleted) => stats.VideoWatched(source, isCompleted);

    // The video may have become unavailable while the popup was open.
    private void Watch(Action<bool>? callback, VideoSource source)
    {
        if (ShowAd(callback, source))
            return;
        Log.Error($"[{GetType().Name}] Failed to show ad with confirmation for {nameof(VideoSource)} {source}");
        popupManager!.RequestInActiveSequence(CreateNoVideoPopup());
    }
}

// Classes of their own, because log messages contain their names.
public sealed class VideoAds1Manager(AdPlacement placement, PopupManager popupManager) : BaseVideoAdsManager(placement, popupManager);

public sealed class VideoAds2Manager(AdPlacement placement, PopupManager popupManager) : BaseVideoAdsManager(placement, popupManager);

public sealed class VideoAds3Manager(AdPlacement placement, PopupManager popupManager) : BaseVideoAdsManager(placement, popupManager);
