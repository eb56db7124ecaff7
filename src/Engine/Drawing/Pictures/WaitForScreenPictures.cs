namespace Harborside.Engine;

/// <summary>
/// Waits until all visible pictures are loaded, but not longer than a given time. The pictures of cameras that something covers count, too.
/// </summary>
public sealed class WaitForScreenPictures(float longestSeconds) : IWait
{
    private readonly double _end = Application.Current.Clock.RealTime + longestSeconds;

    public bool KeepWaiting =>
        Application.Current is { Window: not null, IsDrawing: true } application && application.Clock.RealTime < _end && !application.Drawing.TryPrepare();
}
