using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Ads;

/// <summary>A place for films that bring the player something.</summary>
public class BaseVideoAdsManager(AdPlacement? placement = null, PopupManager? popupManager = null) : BaseAdsManager(placement)
{
    private const double RefusalSeconds = 600;

    private double _refusedUntil;

    /// <summary>Whether the player has just rather gone without a film. Who has said no isn't asked after every prize.</summary>
    public bool IsRefused => Application.Current.Clock.RealTime < _refusedUntil;

    protected override AdType AdType => AdType.Video;

    public void Refuse() => _refusedUntil = Application.Current.Clock.RealTime + RefusalSeconds;

    /// <summary>Asks first. Who says no hears nothing more of it.</summary>
    public void ShowAdWithConfirmation(Action<bool>? callback, VideoSource source, ILocalizedString body, Sprite icon) =>
        popupManager!.RequestInActiveSequence(new GenericPopupRequest("watch_video_confirm")
            .SetTexts(Localization.Key("watch_video"), body)
            .SetIcon(icon)
            .SetLeftButton(Localization.Key("watch"), () => ShowAd(callback, source), icon: Resources.Pictures["icon-video"])
            .SetRightCancelButton());

    protected override void TrackAdOpen(GameStats stats, VideoSource source) => stats.VideoOpened(source);

    protected override void TrackAdWatch(GameStats stats, VideoSource source, bool isCompleted) => stats.VideoWatched(source, isCompleted);
}
