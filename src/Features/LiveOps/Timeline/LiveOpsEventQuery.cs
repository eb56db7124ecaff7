namespace Harborside.Game.LiveOps;

/// <summary>
/// Follows the events that match a predicate. It tracks the next event from its first announcement until its end, and then the one after
/// it. It changes earlier if another event has begun and the tracked one has nothing left for the player.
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

    /// <summary>The tracked event from its start until its time is over. Use this for sales.</summary>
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
        liveOpsEvent.LiveOpsEventStartedEvent -= TryTrack;
        liveOpsEvent.LiveOpsEventStartedEvent += TryTrack;
        TryTrack(liveOpsEvent);
    }

    private void TryTrack(LiveOpsEvent liveOpsEvent)
    {
        if (liveOpsEvent != TrackedEvent)
        {
            if (TrackedEvent is { } tracked && !CanBeReplaced(tracked, liveOpsEvent))
                return;
            TrackedEvent?.StateChangedEvent -= OnStateChanged;
            (TrackedEvent, ActiveEvent) = (liveOpsEvent, null);
            liveOpsEvent.StateChangedEvent += OnStateChanged;
            TrackedEventChangedEvent?.Invoke(liveOpsEvent);
        }
        if (ActiveEvent != null || !liveOpsEvent.IsActive)
            return;
        ActiveEvent = liveOpsEvent;
        ActiveEventChangedEvent?.Invoke(liveOpsEvent);
        RunningEventChangedEvent?.Invoke(RunningEvent);
    }

    // An event that is only announced, or only has its end to announce, is replaced by one that the player can take part in.
    private static bool CanBeReplaced(LiveOpsEvent tracked, LiveOpsEvent next) =>
        !tracked.IsUnderway && (next.IsUnderway || (!tracked.HasPreStarted && tracked.PreStartDateTime >= next.PreStartDateTime));

    private void OnStateChanged(LiveOpsEvent liveOpsEvent, LiveOpsEvent.State state)
    {
        RunningEventChangedEvent?.Invoke(RunningEvent);
        if (!liveOpsEvent.IsUnderway)
            TrackNext();
    }

    private void OnLiveOpsEventRemoved(LiveOpsEvent liveOpsEvent)
    {
        liveOpsEvent.LiveOpsEventStartedEvent -= TryTrack;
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
