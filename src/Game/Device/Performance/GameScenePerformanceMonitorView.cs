using Harborside.Game.Core;

namespace Harborside.Game.Device;

/// <summary>Counts frames, a second at a time. Seconds in which something is loaded tell nothing.</summary>
public sealed class GameScenePerformanceMonitorView(Core.Game game) : Component, IGameView
{
    private readonly PerformanceMonitorProperties _properties = game.Properties.Get<PerformanceMonitorProperties>();
    private int _frames;
    private float _seconds;
    private bool _hasLoaded;

    public static int Order => 30;

    public static void Add(GameStage stage)
    {
        // Without a window nobody sees frames.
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
