using Harborside.Game.Economy;

namespace Harborside.Game.LiveOps;

/// <summary>Schedules the advent calendar for the dates in the game data.</summary>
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
        _liveOps = liveOps;
        _xpLevel = xpLevel;
        _properties = properties;
        _query = liveOps.LiveOpsEventQueryManager.GetQuery(LiveOpsEventType.AdventCalendar);
        var (days, rewards) = ((properties.EndDate.Date - properties.StartDate.Date).Days, calendar.AllRewardBagProperties.Sum(
            bag => bag.Rewards.Count + bag.Buildings.Count + bag.Roads.Count));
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
        if (_xpLevel.LastRewardedLevel < _properties.MinLevel)
            _xpLevel.LevelUpEvent += OnLevelUp;
        else
            TryScheduleEvent();

        // The game data may have a new end date for a calendar that is scheduled already. The calendar of another year isn't changed.
        if (_query.TrackedEvent is { Id: EventId } current && current.EndDateTime != _properties.EndDate
            && current.StartDateTime < _properties.EndDate && _properties.StartDate < current.EndDateTime)
            current.UpdateEndTime(_properties.EndDate);
    }

    private void OnLevelUp(int level)
    {
        if (level < _properties.MinLevel)
            return;
        _xpLevel.LevelUpEvent -= OnLevelUp;
        TryScheduleEvent();
    }

    private void TryScheduleEvent()
    {
        // No door belongs to the day of the end.
        if (_properties.EndDate.Date <= AntiCheatDateTime.Now.Date || _query.TrackedEvent != null)
            return;
        _liveOps.LiveOpsEventsManager.AddLiveOpsEvent(
            new AdventCalendarLiveOpsEvent(
                new LiveOpsEventSettings(EventId, _properties.StartDate, _properties.EndDate), _liveOps.Dependencies, _properties.ContentAssetKey),
            forceAddIfEnded: true);
    }
}
