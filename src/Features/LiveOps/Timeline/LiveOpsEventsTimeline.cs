using System.Diagnostics.CodeAnalysis;

namespace Harborside.Game.LiveOps;

/// <summary>All known events that haven't ended, in the order of their start.</summary>
public sealed class LiveOpsEventsTimeline
{
    private readonly List<LiveOpsEvent> _liveOpsEvents;

    public LiveOpsEventsTimeline(IEnumerable<LiveOpsEvent> liveOpsEvents) =>
        _liveOpsEvents = [.. liveOpsEvents.OrderBy(liveOpsEvent => liveOpsEvent.StartDateTime)];

    public event Action<LiveOpsEvent>? LiveOpsEventAddedEvent;

    public event Action<LiveOpsEvent>? LiveOpsEventRemovedEvent;

    public IReadOnlyList<LiveOpsEvent> LiveOpsEvents => _liveOpsEvents;

    /// <summary>
    /// Adds an event. If there is one with the same id, that one takes over the new settings; but if it hasn't been announced yet, it is
    /// replaced. The caller then removes the old event, so that queries see the new one first.
    /// </summary>
    public bool TryAddLiveOpsEvent(LiveOpsEvent liveOpsEvent, out LiveOpsEvent? removedEvent)
    {
        removedEvent = null;
        if (TryGetLiveOpsEventOfID(liveOpsEvent.Id, out var existing))
        {
            if (existing.HasPreStarted || existing.HasSameConfig(liveOpsEvent))
            {
                existing.TryUpdateEventConfig(liveOpsEvent);
                return false;
            }
            removedEvent = existing;
        }
        else if (liveOpsEvent.HasEnded)
        {
            return false;
        }
        var later = _liveOpsEvents.FindIndex(other => other.StartDateTime > liveOpsEvent.StartDateTime);
        _liveOpsEvents.Insert(later < 0 ? _liveOpsEvents.Count : later, liveOpsEvent);
        Application.Guard(() => LiveOpsEventAddedEvent?.Invoke(liveOpsEvent));
        return true;
    }

    public void RemoveLiveOpsEvent(LiveOpsEvent liveOpsEvent)
    {
        if (_liveOpsEvents.Remove(liveOpsEvent))
            LiveOpsEventRemovedEvent?.Invoke(liveOpsEvent);
    }

    /// <summary>Finds the events of one class whose time isn't over.</summary>
    public bool TryGetAllLiveOpsEventsOfType<T>(out IReadOnlyList<T> liveOpsEvents)
        where T : LiveOpsEvent
    {
        liveOpsEvents = [.. _liveOpsEvents.OfType<T>().Where(static liveOpsEvent => !liveOpsEvent.HasExpired)];
        return liveOpsEvents.Count > 0;
    }

    public bool TryGetLiveOpsEventOfID(long id, [NotNullWhen(true)] out LiveOpsEvent? liveOpsEvent)
    {
        liveOpsEvent = _liveOpsEvents.Find(candidate => candidate.Id == id);
        return liveOpsEvent != null;
    }
}
