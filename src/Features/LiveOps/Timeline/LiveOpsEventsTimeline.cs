using System.Diagnostics.CodeAnalysis;

namespace Harborside.Game.LiveOps;

/// <summary>All events that the game knows of and that aren't over, in the order in which they begin.</summary>
public sealed class LiveOpsEventsTimeline
{
    private readonly List<LiveOpsEvent> _liveOpsEvents;

    public LiveOpsEventsTimeline(IEnumerable<LiveOpsEvent> liveOpsEvents) =>
        _liveOpsEvents = [.. liveOpsEvents.OrderBy(liveOpsEvent => liveOpsEvent.StartDateTime)];

    public event Action<LiveOpsEvent>? LiveOpsEventAddedEvent;

    public event Action<LiveOpsEvent>? LiveOpsEventRemovedEvent;

    public IReadOnlyList<LiveOpsEvent> LiveOpsEvents => _liveOpsEvents;

    /// <summary>
    /// Adds an event, or lets the one with the same id take over its news. What hasn't been announced yet is replaced as a whole; the caller
    /// removes the old one, so that followers see its successor first.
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
        LiveOpsEventAddedEvent?.Invoke(liveOpsEvent);
        return true;
    }

    public void RemoveLiveOpsEvent(LiveOpsEvent liveOpsEvent)
    {
        if (_liveOpsEvents.Remove(liveOpsEvent))
            LiveOpsEventRemovedEvent?.Invoke(liveOpsEvent);
    }

    public bool TryGetLiveOpsEventOfID(long id, [NotNullWhen(true)] out LiveOpsEvent? liveOpsEvent)
    {
        liveOpsEvent = _liveOpsEvents.Find(candidate => candidate.Id == id);
        return liveOpsEvent != null;
    }
}
