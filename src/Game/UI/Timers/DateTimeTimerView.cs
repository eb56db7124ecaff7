namespace Harborside.Game.UI;

/// <summary>Counts down to a time, measured with <see cref="AntiCheatDateTime"/>.</summary>
public class DateTimeTimerView(QVBText label) : BaseTimerView(label)
{
    private DateTime _endDateTime;

    protected override double TimeLeftSeconds => (_endDateTime - AntiCheatDateTime.UtcNow).TotalSeconds;

    public void StartTimer(DateTime endDateTime)
    {
        _endDateTime = endDateTime;
        StartTimer();
    }
}
