namespace Harborside.Game.Foundation;

/// <summary>
/// Calls a method at a set game time, and passes it that time. After a long frame that time is in the past; following alarms can be
/// calculated from it.
/// </summary>
public sealed class Alarm(AlarmScheduler alarmScheduler, Action<double> onRing)
{
    private double? _time;

    /// <summary>Replaces an earlier time. If the time has already passed, the method is called in the next frame.</summary>
    public void Set(double time)
    {
        _time = time;
        alarmScheduler.Add(this, time);
    }

    public void SetIn(double seconds) => Set(alarmScheduler.GameTime + seconds);

    public void Clear() => _time = null;

    /// <summary>Does nothing if the time was replaced or cleared, because the scheduler still contains the old time.</summary>
    internal void Ring(double time)
    {
        if (_time != time)
            return;
        _time = null;
        try
        {
            onRing(time);
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }
    }
}
