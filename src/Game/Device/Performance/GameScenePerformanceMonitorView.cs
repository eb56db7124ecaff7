using Harborside.Game.Core;

namespace Harborside.Game.Device;

/// <summary>Measures the frame rate once per second. Seconds in which something is loaded don't count.</summary>
public sealed class GameScenePerformanceMonitorView(Game game) : Component, IGameView
{
    private readonly PerformanceMonitorProperties _properties = game.Properties.PerformanceMonitorProperties;
    private int _frames;
    private float _seconds;
    private bool _hasLoaded;

    public static int Order => 30;

    public static void Add(GameStage stage)
    {
        // The frame rate only matters if there is a window.
        if (Application.Current.Window != null)
            stage.World.Add(new GameScenePerformanceMonitorView(stage.Game));
    }

    protected override void OnUpdate()
    {
        _frames++;
        _seconds += Application.Current.Clock.Delta;
        _hasLoaded |= Loader.IsLoading || game.IslandsManager.CurrentIsland == null;
        if (_seconds < 1)
            return;
        if (!_hasLoaded)
            game.PerformanceMonitor.CreateFrameRateSample(_frames, _seconds, _properties, game.Timing.GameTime);
        (_frames, _seconds, _hasLoaded) = (0, 0, false);
    }

    protected override void OnDestroyed() => game.PerformanceMonitor.ClearSamples();
}
