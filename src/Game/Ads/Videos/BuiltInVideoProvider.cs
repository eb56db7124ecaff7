using Harborside.Game.Core;
using Harborside.Game.Popups;

namespace Harborside.Game.Ads;

/// <summary>Provides the videos for the ad placements. No ad service is connected, so these videos are part of the game.</summary>
public sealed class BuiltInVideoProvider(AdProviderPool pool, PopupManager popupManager) : Component, IAdProvider, IGameView
{
    public static int Order => 10;

    public static void Add(GameStage stage) => stage.Screen.Add(new BuiltInVideoProvider(stage.Game.Ads.AdProviderPool, stage.Game.PopupManager));

    public void Play(VideoSource source, Action<bool> onEnded) =>
        popupManager.RequestInActiveSequence(new VideoPopupRequest(onEnded));

    protected override void OnCreated() => pool.VideoPlayer = this;

    protected override void OnDestroyed() => pool.VideoPlayer = null;
}
