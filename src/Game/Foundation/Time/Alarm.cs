namespace Harborside.Game.Foundation;

/// <summary>
/// Calls its owner at a moment of game time. The call gets that moment: after a long frame it lies in the past, and whatever follows from
/// it can be counted from there.
/// </summary>
public sealed class Alarm(Timetable timetable, Action<double> onRing)
{
    private double? _time;

    /// <summary>Replaces an earlier moment. One that has passed already rings in the next frame.</summary>
    public void Set(double time)
    {
        _time = time;
        timetable.Add(this, time);
    }

    public void SetIn(double seconds) => Set(timetable.GameTime + seconds);

    public void Clear() => _time = null;

    /// <summary>The timetable also keeps the moments that were replaced or cleared.</summary>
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
