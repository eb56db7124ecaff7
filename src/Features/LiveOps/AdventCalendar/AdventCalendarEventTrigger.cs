using Harborside.Game.Economy;

namespace Harborside.Game.LiveOps;

/// <summary>Hangs up the December calendar, every year anew.</summary>
public sealed class AdventCalendarEventTrigger
{
    private const long EventId = -1;

    private readonly LiveOps _liveOps;
    private readonly XPLevel _xpLevel;
    private readonly AdventCalendarEventTriggerProperties _properties;
    private readonly LiveOpsEventQuery _query;
    private readonly bool _hasEnoughDays;

    public AdventCalendarEventTrigger(
        LiveOps liveOps, XPLevel xpLevel, AdventCalendarEventTriggerProperties properties, AdventCalendarEventLocalProperties calendar)
    {
        (_liveOps, _xpLevel, _properties) = (liveOps, xpLevel, properties);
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

        // A calendar that hangs already learns of new dates, but none is brought back from last year.
        if (_query.TrackedEvent is { Id: EventId, HasExpired: false } hanging && GetDates() is var dates && dates.Start == hanging.StartDateTime)
        {
            if (dates.End != hanging.EndDateTime)
                hanging.UpdateEndTime(dates.End);
        }
    }

    private void TryScheduleEvent()
    {
        var (start, end) = GetDates();
        if (_xpLevel.LastRewardedLevel < _properties.MinLevel || (_query.TrackedEvent is { } hanging && !IsTooLate(hanging)))
            return;
        _liveOps.LiveOpsEventsManager.AddLiveOpsEvent(
            new AdventCalendarLiveOpsEvent(new LiveOpsEventSettings(EventId, start, end), _liveOps.Dependencies, _properties.ContentAssetKey),
            forceAddIfEnded: true);

        // A calendar for a later year was scheduled while the clock was ahead. But if the clock is years behind now, the calendar is the
        // right one, and its open doors must stay.
        bool IsTooLate(LiveOpsEvent calendar) => calendar is { Id: EventId, HasPreStarted: false } && calendar.StartDateTime > start
            && start.AddYears(-1) < AntiCheatDateTime.UtcNow;
    }

    /// <summary>Those of the game data, moved to the first year in which they aren't over.</summary>
    private (DateTime Start, DateTime End) GetDates()
    {
        var years = 0;
        while (_properties.EndDate.AddYears(years) <= AntiCheatDateTime.UtcNow)
            years++;
        return (_properties.StartDate.AddYears(years), _properties.EndDate.AddYears(years));
    }
}
