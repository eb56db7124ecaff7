namespace Harborside.Engine;

/// <summary>
/// Waits until all visible pictures are loaded, but not longer than a given time. The pictures of cameras that something covers count, too.
/// </summary>
public sealed class WaitForScreenPictures : IWait
{
    private readonly double _end;

    public WaitForScreenPictures(float longestSeconds)
    {
        _end = Application.Current.Clock.RealTime + longestSeconds;
        if (Application.Current.Window != null)
            Machine.PrefaultDrawingMemory();
    }

    public bool KeepWaiting =>
        Application.Current is { Window: not null, IsDrawing: true } application && application.Clock.RealTime < _end && !application.Drawing.TryPrepare();
}
