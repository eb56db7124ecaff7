using Harborside.Game.Core;
using Harborside.Game.Popups;

namespace Harborside.Game.Ads;

/// <summary>Nobody delivers films to this machine, so a card takes their place.</summary>
public sealed class StandInVideoPlayer(BaseVideoAdsManager videoAdsManager, PopupManager popupManager) : Component, IVideoPlayer, IGameView
{
    public static int Order => 10;

    public static void Add(GameStage stage) =>
        stage.Screen.Add(new StandInVideoPlayer(stage.Game.VideoAdsManager, stage.Game.PopupManager));

    public void Play(VideoSource source, Action<bool> onEnded) =>
        popupManager.RequestInActiveSequence(new StandInVideoPopupRequest(source, onEnded));

    protected override void OnCreated() => videoAdsManager.VideoPlayer = this;

    protected override void OnDestroyed() => videoAdsManager.VideoPlayer = null;
}
