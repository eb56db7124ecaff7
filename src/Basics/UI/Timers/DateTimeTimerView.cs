namespace Harborside.Game.UI;

/// <summary>Counts down to a time.</summary>
public class DateTimeTimerView(QVBText label) : BaseTimerView(label)
{
    private DateTime _endDateTime;
    private bool _useAntiCheatDateTime;

    protected override double TimeLeftSeconds => (_endDateTime - (_useAntiCheatDateTime ? AntiCheatDateTime.UtcNow : DateTime.UtcNow)).TotalSeconds;

    /// <param name="useAntiCheatDateTime">Whether to use the clock that the player can't change.</param>
    public void StartTimer(DateTime endDateTime, bool useAntiCheatDateTime = true)
    {
        (_endDateTime, _useAntiCheatDateTime) = (endDateTime, useAntiCheatDateTime);
        StartTimer();
    }
}
