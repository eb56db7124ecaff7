namespace Harborside.Game.LiveOps;

/// <summary>
/// Follows events of one kind. It tracks the one that comes next, and stays with it from its first announcement until it has ended, when it turns to
/// the next; sooner, if another one has begun and this one has nothing more for the player.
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
        liveOpsEvent.LiveOpsEventStartedEvent -= TryTrack;
        liveOpsEvent.LiveOpsEventStartedEvent += TryTrack;
        TryTrack(liveOpsEvent);
    }

    private void TryTrack(LiveOpsEvent liveOpsEvent)
    {
        if (liveOpsEvent != TrackedEvent)
        {
            if (TrackedEvent is { } tracked && !MakesWay(tracked, liveOpsEvent))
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

    // What is only announced, or says goodbye, holds no place against one in which there is something for the player.
    private static bool MakesWay(LiveOpsEvent tracked, LiveOpsEvent next) =>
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
