using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Shows a component while an event runs.</summary>
public class LiveOpsEventUIElement : Component
{
    public LiveOpsEventUIElement(Component sign, LiveOpsEventQuery query)
    {
        Listen<Action<LiveOpsEvent?>>(ShowEvent, on => query.RunningEventChangedEvent += on, on => query.RunningEventChangedEvent -= on);
        sign.Object.Add(this);
        ShowEvent(query.RunningEvent);
    }

    // Shows the running event, because the query keeps an event whose time is over until its end has been announced.
    protected virtual void ShowEvent(LiveOpsEvent? running) => Object.IsActive = running != null;
}

/// <summary>Also shows the remaining time.</summary>
/// <param name="time">The text that shows it.</param>
public sealed class LiveOpsEventUIElementWithTimer(Component sign, QVBText time, LiveOpsEventQuery query) : LiveOpsEventUIElement(sign, query)
{
    private readonly DateTimeTimerView _timer = sign.Object.Add(new DateTimeTimerView(time) { UseShortTimeSpan = true });

    protected override void ShowEvent(LiveOpsEvent? running)
    {
        base.ShowEvent(running);
        if (running != null)
            _timer.StartTimer(running.EndDateTime);
    }
}
