namespace Harborside.Game.UI;

/// <summary>A moment that comes again at every multiple of an interval of real time, for everybody together.</summary>
internal sealed class SyncedTicker
{
    private double _last;

    /// <summary>Begins to listen, and tells how many seconds ago it came last.</summary>
    public float Join(float interval)
    {
        var now = Application.Current.Clock.RealTime;
        _last = Math.Floor(now / interval);
        return (float)(now % interval);
    }

    /// <summary>Whether it has come since this was asked last.</summary>
    public bool HasCome(float interval)
    {
        var last = _last;
        Join(interval);
        return _last != last;
    }
}
