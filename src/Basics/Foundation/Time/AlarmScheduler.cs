using System.Collections;

namespace Harborside.Game.Foundation;

/// <summary>
/// Triggers alarms at their game times, the earliest first. The cost of a frame doesn't depend on the number of alarms that are set.
/// </summary>
public sealed class AlarmScheduler
{
    private readonly Timing _timing;
    private readonly PriorityQueue<Alarm, double> _alarms = new();

    public AlarmScheduler(Timing timing, RoutineRunner routineRunner)
    {
        _timing = timing;
        routineRunner.BeginRoutine(Run());
    }

    /// <inheritdoc cref="Timing.GameTime"/>
    public double GameTime => _timing.GameTime;

    internal void Add(Alarm alarm, double time) => _alarms.Enqueue(alarm, time);

    private IEnumerator Run()
    {
        while (true)
        {
            RingDueAlarms();
            yield return null;
        }
    }

    private void RingDueAlarms()
    {
        var now = GameTime;
        while (_alarms.TryPeek(out var alarm, out var time) && time <= now)
        {
            _alarms.Dequeue();
            alarm.Ring(time);
        }
    }
}
