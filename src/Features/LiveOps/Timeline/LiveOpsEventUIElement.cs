using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Shows its object only while an event runs.</summary>
public class LiveOpsEventUIElement(LiveOpsEventQuery query) : Component
{
    protected override void OnCreated()
    {
        Listen<Action<LiveOpsEvent?>>(ShowEvent, on => query.RunningEventChangedEvent += on, on => query.RunningEventChangedEvent -= on);
        ShowEvent(query.RunningEvent);
    }

    protected virtual void ShowEvent(LiveOpsEvent? running) => Object.IsActive = running != null;
}

/// <summary>Also shows the remaining time.</summary>
public sealed class LiveOpsEventUIElementWithTimer(LiveOpsEventQuery query, DateTimeTimerView timer) : LiveOpsEventUIElement(query)
{
    protected override void ShowEvent(LiveOpsEvent? running)
    {
        base.ShowEvent(running);
        if (running != null)
            timer.StartTimer(running.EndDateTime);
        else
            timer.StopTimer();
    }
}
