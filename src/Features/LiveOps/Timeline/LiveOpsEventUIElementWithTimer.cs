using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Shows a component while an event runs, with the remaining time.</summary>
public sealed class LiveOpsEventUIElementWithTimer : Component
{
    private readonly DateTimeTimerView _timer;

    /// <param name="time">The text that shows the remaining time.</param>
    public LiveOpsEventUIElementWithTimer(Component sign, QVBText time, LiveOpsEventQuery query)
    {
        _timer = sign.Object.Add(new DateTimeTimerView(time) { UseShortTimeSpan = true });
        Listen<Action<LiveOpsEvent?>>(Show, on => query.RunningEventChangedEvent += on, on => query.RunningEventChangedEvent -= on);
        sign.Object.Add(this);
        Show(query.RunningEvent);
    }

    // Uses the running event, because the query keeps an event whose time is over until its end has been announced.
    private void Show(LiveOpsEvent? running)
    {
        Object.IsActive = running != null;
        if (running != null)
            _timer.StartTimer(running.EndDateTime);
    }
}
