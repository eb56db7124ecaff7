namespace Harborside.Game.UI;

/// <summary>Ticks at every multiple of an interval of real time, so that all tickers with the same interval tick together.</summary>
internal sealed class SyncedTicker
{
    private double _lastTick;

    /// <summary>Starts the ticker. Returns the seconds since the last tick.</summary>
    public float Start(float interval)
    {
        var now = Application.Current.Clock.RealTime;
        _lastTick = Math.Floor(now / interval);
        return (float)(now % interval);
    }

    /// <summary>Whether there was a tick since the last call.</summary>
    public bool HasTicked(float interval)
    {
        var previousTick = _lastTick;
        Start(interval);
        return _lastTick != previousTick;
    }
}
