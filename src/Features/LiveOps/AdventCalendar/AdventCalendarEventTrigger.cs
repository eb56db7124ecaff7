using Harborside.Game.Economy;

namespace Harborside.Game.LiveOps;

/// <summary>Schedules the advent calendar every year.</summary>
public sealed class AdventCalendarEventTrigger
{
    private const long EventId = -1;

    private readonly LiveOps _liveOps;
    private readonly XPLevel _xpLevel;
    private readonly AdventCalendarEventTriggerProperties _properties;
    private readonly Func<bool> _hasOpenDoors;
    private readonly LiveOpsEventQuery _query;
    private readonly bool _hasEnoughDays;

    /// <param name="hasOpenDoors">Whether the player has opened doors of the scheduled calendar.</param>
    public AdventCalendarEventTrigger(
        LiveOps liveOps, XPLevel xpLevel, AdventCalendarEventTriggerProperties properties, AdventCalendarEventLocalProperties calendar,
        Func<bool> hasOpenDoors)
    {
        (_liveOps, _xpLevel, _properties, _hasOpenDoors) = (liveOps, xpLevel, properties, hasOpenDoors);
        _query = liveOps.LiveOpsEventQueryManager.GetQuery(LiveOpsEventType.AdventCalendar);
        var (days, rewards) = ((properties.EndDate.Date - properties.StartDate.Date).Days, calendar.AllRewardBagProperties.Sum(bag => bag.Count));
        _hasEnoughDays = days >= rewards;
        if (!_hasEnoughDays)
        {
            LiveOpsEventErrorLogger.LogWarning(
                LiveOpsEventType.AdventCalendar,
                EventId,
                $"{nameof(AdventCalendarEventTrigger)}: could not schedule event, because event days ({days}) does not match number of rewards ({rewards})");
        }
    }

    public void Start()
    {
        if (!_hasEnoughDays)
            return;
        _xpLevel.LevelUpEvent += _ => TryScheduleEvent();
        _query.TrackedEventChangedEvent += liveOpsEvent =>
        {
            if (liveOpsEvent == null)
                TryScheduleEvent();
        };
        TryScheduleEvent();

        // The game data may have a new end date for a calendar that is scheduled already. A calendar of last year isn't changed.
        var dates = GetDates();
        if (_query.TrackedEvent is { Id: EventId, HasExpired: false } current && dates.Start == current.StartDateTime)
        {
            if (dates.End != current.EndDateTime)
                current.UpdateEndTime(dates.End);
        }
    }

    private void TryScheduleEvent()
    {
        var (start, end) = GetDates();
        if (_xpLevel.LastRewardedLevel < _properties.MinLevel || (_query.TrackedEvent is { } current && !IsTooLate(current)))
            return;
        _liveOps.LiveOpsEventsManager.AddLiveOpsEvent(
            new AdventCalendarLiveOpsEvent(new LiveOpsEventSettings(EventId, start, end), _liveOps.Dependencies, _properties.ContentAssetKey),
            forceAddIfEnded: true);

        // Whether the calendar was scheduled for a later year because the clock was ahead, and has to be replaced. If it has open doors, the
        // clock may be behind now instead. Then it isn't replaced before the new one is due.
        bool IsTooLate(LiveOpsEvent calendar) => calendar is { Id: EventId, HasPreStarted: false } && calendar.StartDateTime > start
            && (!_hasOpenDoors() || start.AddMonths(-1) < AntiCheatDateTime.UtcNow);
    }

    /// <summary>Gets the dates of the game data, moved to the first year in which they aren't over.</summary>
    private (DateTime Start, DateTime End) GetDates()
    {
        var years = 0;
        while (_properties.EndDate.AddYears(years) <= AntiCheatDateTime.UtcNow)
            years++;
        return (_properties.StartDate.AddYears(years), _properties.EndDate.AddYears(years));
    }
}
