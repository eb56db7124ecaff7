namespace Harborside.Game.LiveOps;

/// <summary>
/// Follows the events that match a predicate. It tracks the next event from its first announcement until it has ended, and then the one
/// after it.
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

    /// <summary>The tracked event from its start until it has ended. Null if its time was over before the game was started.</summary>
    public LiveOpsEvent? ActiveEvent { get; private set; }

    /// <summary>The tracked event from its start until its time is over. Use this for sales.</summary>
    public LiveOpsEvent? RunningEvent => ActiveEvent is { IsActive: true } running ? running : null;

    private void TrackNext()
    {
        foreach (var liveOpsEvent in _timeline.LiveOpsEvents.ToList())
            OnLiveOpsEventAdded(liveOpsEvent);
    }

    private void OnLiveOpsEventAdded(LiveOpsEvent liveOpsEvent)
    {
        if (!liveOpsEvent.IsValid || !_eventPredicate(liveOpsEvent)
            || TrackedEvent is { HasPreStarted: true } || TrackedEvent?.PreStartDateTime < liveOpsEvent.PreStartDateTime)
            return;
        TrackedEvent?.StateChangedEvent -= OnStateChanged;
        TrackedEvent = liveOpsEvent;
        liveOpsEvent.StateChangedEvent += OnStateChanged;
        TrackedEventChangedEvent?.Invoke(liveOpsEvent);
        if (liveOpsEvent.IsActive)
            OnStateChanged(liveOpsEvent, LiveOpsEvent.State.Active);
    }

    private void OnStateChanged(LiveOpsEvent liveOpsEvent, LiveOpsEvent.State state)
    {
        if (ActiveEvent == null && state is LiveOpsEvent.State.Active)
        {
            ActiveEvent = liveOpsEvent;
            ActiveEventChangedEvent?.Invoke(liveOpsEvent);
        }
        RunningEventChangedEvent?.Invoke(RunningEvent);
    }

    private void OnLiveOpsEventRemoved(LiveOpsEvent liveOpsEvent)
    {
        if (liveOpsEvent != TrackedEvent)
            return;
        liveOpsEvent.StateChangedEvent -= OnStateChanged;
        (TrackedEvent, ActiveEvent) = (null, null);
        TrackedEventChangedEvent?.Invoke(null);
        ActiveEventChangedEvent?.Invoke(null);
        RunningEventChangedEvent?.Invoke(RunningEvent);
        TrackNext();
    }
}
