using System.Diagnostics.CodeAnalysis;
using Harborside.Game.Persistence;
using Harborside.Game.UsageAnalytics;

namespace Harborside.Game.LiveOps;

/// <summary>Manages the timeline: adds events from servers and from the game, runs them, and removes them when they have ended.</summary>
public sealed class LiveOpsEventsManager : IStorable
{
    private const string LiveOpsEventKey = "LiveOpsEvent";
    private const string EndedLiveOpsEventsKey = "EndedLiveOpsEvents";
    private const string EndDatesKey = "EndedLiveOpsEventDates";

    private readonly StorageDictionary _storage;

    // The ids of all events that have ended, with their planned ends, or the earliest date if they ended for another reason.
    private readonly Dictionary<long, DateTime> _endedEvents = [];

    public LiveOpsEventsManager(StorageDictionary storage, LiveOpsEventDependencies dependencies)
    {
        _storage = storage;
        Timeline = new LiveOpsEventsTimeline(storage.GetModelsWithoutNulls<LiveOpsEvent>(
            LiveOpsEventKey, (node, [MaybeNullWhen(false)] out liveOpsEvent) => LiveOpsEventFactory.TryDeserialize(node, dependencies, out liveOpsEvent)));

        // Older saves have no dates, because they only contain events that ended early.
        var endDates = storage.GetDateTimes(EndDatesKey);
        foreach (var (index, id) in storage.GetList<long>(EndedLiveOpsEventsKey).Index())
            _endedEvents[id] = endDates.ElementAtOrDefault(index);
    }

    /// <summary>Raised after each response of a server, even if nothing has changed.</summary>
    public event Action? TimelineUpdatedEvent;

    public LiveOpsEventsTimeline Timeline { get; }

    /// <summary>Whether several events are being added. <see cref="TimelineUpdatedEvent"/> follows.</summary>
    public bool IsUpdatingTimeline { get; private set; }

    /// <summary>Starts the events from the save.</summary>
    public void Start()
    {
        foreach (var liveOpsEvent in Timeline.LiveOpsEvents.Reverse().ToList())
        {
            if (liveOpsEvent.IsValid)
                Follow(liveOpsEvent);
            else
                OnLiveOpsEventEnded(liveOpsEvent);
        }
        UpdateUserProperty();
    }

    /// <inheritdoc cref="AddLiveOpsEvent"/>
    public void AddLiveOpsEvents(IEnumerable<LiveOpsEvent> events, IEnumerable<long> cancelledIds, bool forceAddIfEnded = false)
    {
        IsUpdatingTimeline = true;
        foreach (var id in cancelledIds)
            CancelEvent(id);
        foreach (var liveOpsEvent in events)
            Application.Guard(() => AddLiveOpsEvent(liveOpsEvent, forceAddIfEnded));
        IsUpdatingTimeline = false;
        Application.Guard(() => TimelineUpdatedEvent?.Invoke());
    }

    /// <param name="forceAddIfEnded">Whether to add the event even if it has already ended once.</param>
    public void AddLiveOpsEvent(LiveOpsEvent liveOpsEvent, bool forceAddIfEnded)
    {
        var isWanted = (forceAddIfEnded || !HasEnded(liveOpsEvent.Id)) && liveOpsEvent.IsValid;
        if (!isWanted || !Timeline.TryAddLiveOpsEvent(liveOpsEvent, out var replacedEvent))
        {
            liveOpsEvent.Release();
            return;
        }
        if (replacedEvent != null)
            Remove(replacedEvent);
        Follow(liveOpsEvent);
    }

    public void CancelEvent(long id)
    {
        if (Timeline.TryGetLiveOpsEventOfID(id, out var liveOpsEvent))
            liveOpsEvent.UpdateIsCancelled(true);
    }

    public void Release()
    {
        foreach (var liveOpsEvent in Timeline.LiveOpsEvents)
            liveOpsEvent.Release();
    }

    public StorageDictionary Serialize()
    {
        _storage.Set(LiveOpsEventKey, Timeline.LiveOpsEvents);
        _storage.Set(EndedLiveOpsEventsKey, _endedEvents.Keys);
        _storage.SetDateTimes(EndDatesKey, [.. _endedEvents.Values]);
        return _storage;
    }

    // If the planned end hasn't come yet, the event ended only because the clock was ahead. It runs again when the clock is right.
    private bool HasEnded(long id) => _endedEvents.TryGetValue(id, out var end) && end <= AntiCheatDateTime.UtcNow;

    private void Follow(LiveOpsEvent liveOpsEvent)
    {
        liveOpsEvent.LiveOpsEventStartedEvent += OnLiveOpsEventStarted;
        liveOpsEvent.LiveOpsEventEndedEvent += OnLiveOpsEventEnded;
        liveOpsEvent.StartStateRoutine();
    }

    private void OnLiveOpsEventStarted(LiveOpsEvent liveOpsEvent) => UpdateUserProperty();

    private void OnLiveOpsEventEnded(LiveOpsEvent liveOpsEvent)
    {
        _endedEvents[liveOpsEvent.Id] = liveOpsEvent.HasEndedEarly ? default : liveOpsEvent.EndDateTime;
        Remove(liveOpsEvent);
        UpdateUserProperty();
    }

    private void Remove(LiveOpsEvent liveOpsEvent)
    {
        Timeline.RemoveLiveOpsEvent(liveOpsEvent);
        liveOpsEvent.LiveOpsEventStartedEvent -= OnLiveOpsEventStarted;
        liveOpsEvent.LiveOpsEventEndedEvent -= OnLiveOpsEventEnded;
        liveOpsEvent.Release();
    }

    private void UpdateUserProperty()
    {
        var ids = string.Join('_', Timeline.LiveOpsEvents.Where(liveOpsEvent => liveOpsEvent.IsActive).Select(liveOpsEvent => liveOpsEvent.Id));
        UserProperties.SetActiveLiveOpsEvents(ids == "" ? "" : $"_{ids}_");
    }
}
