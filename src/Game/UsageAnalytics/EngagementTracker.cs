using System.Collections;

namespace Harborside.Game.UsageAnalytics;

/// <summary>Reports once a minute how long the player has been playing since the last report. Pauses of the game don't count.</summary>
public sealed class EngagementTracker
{
    private const double EventWaitTimeSeconds = 60;

    private DateTime _lastReport = AntiCheatDateTime.UtcNow;

    public EngagementTracker(RoutineRunner routineRunner) => routineRunner.BeginRoutine(ReportEveryMinute());

    public void ApplicationPaused(bool isPaused)
    {
        if (isPaused)
            SendEngagementEvent();
        else
            ResetLastEventSentTime();
    }

    /// <summary>Leaves out the time since the last report.</summary>
    public void ResetLastEventSentTime() => _lastReport = AntiCheatDateTime.UtcNow;

    public void SendEngagementEvent()
    {
        var milliseconds = (long)(AntiCheatDateTime.UtcNow - _lastReport).TotalMilliseconds;
        if (milliseconds > 0)
            Analytics.Engagement(milliseconds);
        ResetLastEventSentTime();
    }

    private IEnumerator ReportEveryMinute()
    {
        while (true)
        {
            yield return new WaitRealSeconds(EventWaitTimeSeconds);
            SendEngagementEvent();
        }
    }
}
