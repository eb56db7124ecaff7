using System.Collections;
using Harborside.Game.Persistence;

namespace Harborside.Game.Foundation;

/// <summary>
/// Base of what begins anew every day, at midnight of the trusted clock plus an offset. When its own state is loaded, a subclass calls
/// <see cref="TryLapseDay"/> and then <see cref="StartLapseDayRoutine"/>.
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

    /// <summary>The end of the current day; absent until the first day has begun. It comes nearer when the clock turns out to be ahead.</summary>
    public DateTime? EndTimestampUTC
    {
        get => field = field is { } end ? AntiCheatDateTime.LimitEnd(end, LongestDaySeconds) : null;
        set;
    }

    public bool HasDayLapsed => !(EndTimestampUTC >= AntiCheatDateTime.UtcNow);

    public TimeSpan TimeLeft => EndTimestampUTC - AntiCheatDateTime.UtcNow ?? TimeSpan.Zero;

    private double LongestDaySeconds => (TimeSpan.FromDays(1) + TimeSpan.FromMinutes(Math.Max(0, _offsetMinutes))).TotalSeconds;

    /// <summary>Begins a new day if the last one is over. However many days have passed, one begins.</summary>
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

    /// <summary>A new day begins.</summary>
    /// <param name="elapsed">The time since the last day ended; zero for the very first one.</param>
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

    private DateTime GetEnd() => AntiCheatDateTime.UtcNow.Date.AddDays(1).AddMinutes(_offsetMinutes);

    private IEnumerator LapseDays()
    {
        while (true)
        {
            yield return new WaitUntil(() => EndTimestampUTC != null && HasDayLapsed);
            TryLapseDay();
        }
    }
}
