namespace Harborside.Game.LiveOps;

/// <summary>
/// Follows events of one kind. It tracks the one that comes next, and stays with it from its first announcement until it has ended,
/// when it turns to the next.
/// </summary>
public sealed class LiveOpsEventQuery
{
    private readonly LiveOpsEventsTimeline _timeline;
    private readonly Predicate<LiveOpsEvent> _eventPredicate;

    public LiveOpsEventQuery(LiveOpsEventsTimeline timeline, Predicate<LiveOpsEvent> eventPredicate)
    {
        (_timeline, _eventPredicate) = (timeline, eventPredicate);
        timeline.LiveOpsEventAddedEvent += OnLiveOpsEventAdded;
        timeline.LiveOpsEventRemovedEvent += OnLiveOpsEventRemoved;
        TrackNext();
    }

    public event Action<LiveOpsEvent?>? TrackedEventChangedEvent;

    public event Action<LiveOpsEvent?>? ActiveEventChangedEvent;

    /// <summary>Raised when <see cref="RunningEvent"/> or its end may have changed.</summary>
    public event Action<LiveOpsEvent?>? RunningEventChangedEvent;

    public LiveOpsEvent? TrackedEvent { get; private set; }

    /// <summary>The tracked event from its start until it has ended. Its time may be over already.</summary>
    public LiveOpsEvent? ActiveEvent { get; private set; }

    /// <summary>The tracked event while its time lasts: what is on sale only counts then.</summary>
    public LiveOpsEvent? RunningEvent => ActiveEvent is { IsActive: true } running ? running : null;

    private void TrackNext()
    {
        foreach (var liveOpsEvent in _timeline.LiveOpsEvents.ToList())
            OnLiveOpsEventAdded(liveOpsEvent);
    }

    private void OnLiveOpsEventAdded(LiveOpsEvent liveOpsEvent)
    {
        if (!liveOpsEvent.IsValid || !_eventPredicate(liveOpsEvent))
            return;
        if (TrackedEvent != null)
        {
            if (TrackedEvent.HasPreStarted || TrackedEvent.PreStartDateTime < liveOpsEvent.PreStartDateTime)
                return;
            TrackedEvent.LiveOpsEventStartedEvent -= OnLiveOpsEventStarted;
        }
        TrackedEvent = liveOpsEvent;
        TrackedEventChangedEvent?.Invoke(liveOpsEvent);
        if (liveOpsEvent.IsActive)
            OnLiveOpsEventStarted(liveOpsEvent);
        else
            liveOpsEvent.LiveOpsEventStartedEvent += OnLiveOpsEventStarted;
    }

    private void OnLiveOpsEventStarted(LiveOpsEvent liveOpsEvent)
    {
        liveOpsEvent.LiveOpsEventStartedEvent -= OnLiveOpsEventStarted;
        ActiveEvent = liveOpsEvent;
        liveOpsEvent.StateChangedEvent += OnStateChanged;
        ActiveEventChangedEvent?.Invoke(liveOpsEvent);
        RunningEventChangedEvent?.Invoke(RunningEvent);
    }

    private void OnStateChanged(LiveOpsEvent liveOpsEvent, LiveOpsEvent.State state) => RunningEventChangedEvent?.Invoke(RunningEvent);

    private void OnLiveOpsEventRemoved(LiveOpsEvent liveOpsEvent)
    {
        if (liveOpsEvent != TrackedEvent)
            return;
        liveOpsEvent.LiveOpsEventStartedEvent -= OnLiveOpsEventStarted;
        liveOpsEvent.StateChangedEvent -= OnStateChanged;
        (TrackedEvent, ActiveEvent) = (null, null);
        TrackedEventChangedEvent?.Invoke(null);
        ActiveEventChangedEvent?.Invoke(null);
        RunningEventChangedEvent?.Invoke(RunningEvent);
        TrackNext();
    }
}
