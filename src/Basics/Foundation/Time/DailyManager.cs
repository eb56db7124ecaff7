using System.Collections;
using Harborside.Game.Persistence;

namespace Harborside.Game.Foundation;

/// <summary>
/// Base of features that restart every day, at midnight (UTC) of the trusted clock plus an offset. After a subclass has loaded its own
/// state, it calls <see cref="TryLapseDay"/> and then <see cref="StartLapseDayRoutine"/>.
/// </summary>
public abstract class DailyManager : IStorable
{
    private const string EndKey = "endTimeStampTicks";

    private readonly StorageDictionary _storage;
    private readonly RoutineRunner _routineRunner;
    private readonly double _offsetMinutes;
    private IEnumerator? _lapseDayRoutine;

    protected DailyManager(StorageDictionary storage, RoutineRunner routineRunner, double newDayRefreshTimeOffsetMinutes)
    {
        _storage = storage;
        _routineRunner = routineRunner;
        _offsetMinutes = newDayRefreshTimeOffsetMinutes;
        if (storage.Contains(EndKey))
            EndTimestampUTC = new DateTime(storage.Get(EndKey, 0L), DateTimeKind.Utc);
    }

    /// <summary>
    /// The end of the current day; null until the first day has begun. Limited to one day from now, because it may have been saved while
    /// the machine's clock was ahead.
    /// </summary>
    public DateTime? EndTimestampUTC
    {
        get => field = field is { } end ? AntiCheatDateTime.LimitEnd(end, LongestDaySeconds) : null;
        set;
    }

    public bool HasDayLapsed => !(EndTimestampUTC >= AntiCheatDateTime.UtcNow);

    public TimeSpan TimeLeft => EndTimestampUTC - AntiCheatDateTime.UtcNow ?? TimeSpan.Zero;

    private double LongestDaySeconds => (TimeSpan.FromDays(1) + TimeSpan.FromMinutes(Math.Max(0, _offsetMinutes))).TotalSeconds;

    /// <summary>Begins a new day if the current one is over. Only one new day begins, even if several have passed.</summary>
    public void TryLapseDay()
    {
        if (!HasDayLapsed)
            return;
        var now = AntiCheatDateTime.UtcNow;
        var elapsed = now - EndTimestampUTC ?? TimeSpan.Zero;
        EndTimestampUTC = GetEnd();
        OnDayLapsed(elapsed);
    }

    public StorageDictionary Serialize()
    {
        Serialize(_storage);
        return _storage;
    }

    /// <summary>Called when a new day begins.</summary>
    /// <param name="elapsed">The time since the previous day ended; zero for the first day.</param>
    protected abstract void OnDayLapsed(TimeSpan elapsed);

    protected virtual void Serialize(StorageDictionary storage)
    {
        if (EndTimestampUTC is { } end)
            storage.Set(EndKey, end.Ticks);
        else
            storage.Remove(EndKey);
    }

    protected void StartLapseDayRoutine() => _routineRunner.BeginRoutine(_lapseDayRoutine = LapseDays());

    protected void StopLapseDayRoutine()
    {
        if (_lapseDayRoutine != null)
            _routineRunner.HaltRoutine(_lapseDayRoutine);
        _lapseDayRoutine = null;
    }

    // If days end before midnight, the rest of the date already belongs to the next day.
    private DateTime GetEnd() =>
        AntiCheatDateTime.UtcNow.AddMinutes(Math.Max(0, -_offsetMinutes)).Date.AddDays(1).AddMinutes(_offsetMinutes);

    private IEnumerator LapseDays()
    {
        while (true)
        {
            yield return new WaitUntil(() => EndTimestampUTC != null && HasDayLapsed);
            TryLapseDay();
        }
    }
}
