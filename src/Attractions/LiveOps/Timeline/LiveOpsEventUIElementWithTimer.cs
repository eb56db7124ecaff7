using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>A sign that is there while an event runs, and counts down to its end.</summary>
public sealed class LiveOpsEventUIElementWithTimer : Component
{
    private LiveOpsEventQuery? _query;
    private LiveOpsEvent? _event;

    public required DateTimeTimerView TimerView { get; init; }

    public void Initialize(LiveOpsEventQuery query)
    {
        _query = query;
        query.ActiveEventChangedEvent += Follow;
        Follow(query.ActiveEvent);
    }

    protected override void OnDestroyed()
    {
        _query?.ActiveEventChangedEvent -= Follow;
        Follow(null);
    }

    private void Follow(LiveOpsEvent? liveOpsEvent)
    {
        _event?.StateChangedEvent -= OnStateChanged;
        _event = liveOpsEvent;
        _event?.StateChangedEvent += OnStateChanged;
        Show();
    }

    private void OnStateChanged(LiveOpsEvent liveOpsEvent, LiveOpsEvent.State state) => Show();

    // An event may stay a while to say goodbye, but what is on sale isn't any more.
    private void Show()
    {
        Object.IsActive = _query?.RunningEvent != null;
        if (_event is { IsActive: true })
            TimerView.StartTimer(_event.EndDateTime);
    }
}
