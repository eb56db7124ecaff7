using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>A sign that is there while an event runs, and counts down to its end.</summary>
public sealed class LiveOpsEventUIElementWithTimer : Component
{
    private readonly LiveOpsEventQuery _query;
    private readonly DateTimeTimerView _timer;

    /// <param name="time">The part of the sign that says how long it lasts.</param>
    public LiveOpsEventUIElementWithTimer(Component sign, QVBText time, LiveOpsEventQuery query)
    {
        (_query, _timer) = (query, sign.Object.Add(new DateTimeTimerView(time) { UseShortTimeSpan = true }));
        Listen(Show, on => query.RunningEventChangedEvent += on, on => query.RunningEventChangedEvent -= on);
        sign.Object.Add(this);
        Show();
    }

    // An event may stay a while to say goodbye, but what is on sale isn't any more.
    private void Show()
    {
        Object.IsActive = _query.RunningEvent != null;
        if (_query.RunningEvent is { } running)
            _timer.StartTimer(running.EndDateTime);
    }
}
