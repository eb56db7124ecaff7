using Harborside.Game.Popups;

namespace Harborside.Game.Ads;

/// <summary>Nobody delivers films to this machine, so a card takes their place.</summary>
public sealed class StandInVideoPlayer : Component, IVideoPlayer
{
    private BaseVideoAdsManager? _videoAdsManager;
    private PopupManager _popupManager = null!;

    public void Initialize(BaseVideoAdsManager videoAdsManager, PopupManager popupManager)
    {
        (_videoAdsManager, _popupManager) = (videoAdsManager, popupManager);
        videoAdsManager.VideoPlayer = this;
    }

    public void Play(VideoSource source, Action<bool> onEnded) =>
        _popupManager.RequestInActiveSequence(new StandInVideoPopupRequest(source, onEnded));

    protected override void OnDestroyed()
    {
        if (_videoAdsManager != null)
            _videoAdsManager.VideoPlayer = null;
    }
}
