using Harborside.Game.Core;

namespace Harborside.Game.Device;

/// <summary>Measures the frame rate once per second. Seconds in which something is loaded, and those right after, don't count.</summary>
public class PerformanceMonitorView(Game game) : Component
{
    private readonly PerformanceMonitorProperties _properties = game.Properties.PerformanceMonitorProperties;
    private int _frames;
    private float _seconds;
    private bool _hasLoaded;

    protected virtual bool IsLoading => Loader.IsLoading;

    protected override void OnUpdate()
    {
        _frames++;
        _seconds += Application.Current.Clock.Delta;
        _hasLoaded |= IsLoading;
        if (_seconds < 1)
            return;
        if (_hasLoaded)
            game.PerformanceMonitor.ClearSamples(_properties);
        else
            game.PerformanceMonitor.CreateFrameRateSample(_frames, _seconds, _properties, game.Timing.GameTime);
        _frames = 0;
        _seconds = 0;
        _hasLoaded = false;
    }

    protected override void OnDestroyed() => game.PerformanceMonitor.ClearSamples(_properties);
}

/// <inheritdoc/>
public sealed class GameScenePerformanceMonitorView(Game game) : PerformanceMonitorView(game), IGameView
{
    private readonly Game _game = game;

    public static int Order => 30;

    protected override bool IsLoading => base.IsLoading || _game.IslandsManager.IsTravelling;

    public static void Add(GameStage stage)
    {
        // The frame rate only matters if there is a window.
        if (Application.Current.Window != null)
            stage.World.Add(new GameScenePerformanceMonitorView(stage.Game));
    }
}
