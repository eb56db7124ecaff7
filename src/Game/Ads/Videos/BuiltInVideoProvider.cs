using Harborside.Game.Core;
using Harborside.Game.Popups;

namespace Harborside.Game.Ads;

/// <summary>Plays the films of the game in a popup.</summary>
public sealed class BuiltInVideoProvider(BuiltInAds ads, PopupManager popupManager) : Component, IVideoPlayer, IGameView
{
    public static int Order => 10;

    public static void Add(GameStage stage) => stage.Screen.Add(new BuiltInVideoProvider(stage.Game.Ads.BuiltInAds, stage.Game.PopupManager));

    public void Play(VideoSource source, Action<bool> onEnded) =>
        popupManager.RequestInActiveSequence(new VideoPopupRequest(onEnded));

    protected override void OnCreated() => ads.VideoPlayer = this;

    protected override void OnDestroyed() => ads.VideoPlayer = null;
}
