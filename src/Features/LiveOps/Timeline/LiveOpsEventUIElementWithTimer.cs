using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>A sign that is there while an event runs, and counts down to its end.</summary>
public sealed class LiveOpsEventUIElementWithTimer : Component
{
    private readonly DateTimeTimerView _timer;

    /// <param name="time">The part of the sign that says how long it lasts.</param>
    public LiveOpsEventUIElementWithTimer(Component sign, QVBText time, LiveOpsEventQuery query)
    {
        _timer = sign.Object.Add(new DateTimeTimerView(time) { UseShortTimeSpan = true });
        Listen<Action<LiveOpsEvent?>>(Show, on => query.RunningEventChangedEvent += on, on => query.RunningEventChangedEvent -= on);
        sign.Object.Add(this);
        Show(query.RunningEvent);
    }

    // An event may stay a while to say goodbye, but what is on sale isn't any more.
    private void Show(LiveOpsEvent? running)
    {
        Object.IsActive = running != null;
        if (running != null)
            _timer.StartTimer(running.EndDateTime);
    }
}
