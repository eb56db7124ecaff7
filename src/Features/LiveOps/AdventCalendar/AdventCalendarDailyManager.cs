using Harborside.Game.Persistence;

namespace Harborside.Game.LiveOps;

/// <summary>Raises an event when a new day of the advent calendar begins.</summary>
public sealed class AdventCalendarDailyManager(StorageDictionary storage, RoutineRunner routineRunner, double offsetMinutes)
    : DailyManager(storage, routineRunner, offsetMinutes)
{
    public event Action? DayLapsedEvent;

    public void Start()
    {
        TryLapseDay();
        StartLapseDayRoutine();
    }

    public void Stop() => StopLapseDayRoutine();

    protected override void OnDayLapsed(TimeSpan elapsed) => DayLapsedEvent?.Invoke();
}
