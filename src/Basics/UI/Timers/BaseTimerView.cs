namespace Harborside.Game.UI;

/// <summary>Shows a countdown on a label. The label is updated only when its text changes. At the end it stays at zero.</summary>
public abstract class BaseTimerView(QVBText label) : Component
{
    private static readonly int[] Units = [86400, 3600, 60, 1];

    private long _shownSeconds;
    private bool _isRunning;

    /// <summary>Whether to show only the largest unit.</summary>
    public bool UseShortTimeSpan { get; init; }

    public bool HasTimeRemaining => TimeLeftSeconds > 0;

    protected abstract double TimeLeftSeconds { get; }

    protected virtual bool HidesSecondZero => false;

    /// <summary>Stops the countdown; the label keeps its text.</summary>
    public void StopTimer() => _isRunning = false;

    protected void StartTimer()
    {
        (_isRunning, _shownSeconds) = (true, -1);
        UpdateTime();
    }

    protected virtual ILocalizedString Write(TimeSpan time) =>
        UseShortTimeSpan ? Localization.ShortTimeSpan(time) : Localization.TimeSpan(time, HidesSecondZero);

    protected override void OnEnabled() => UpdateTime();

    protected override void OnUpdate() => UpdateTime();

    private void UpdateTime()
    {
        if (!_isRunning)
            return;
        var seconds = (long)Math.Max(0, TimeLeftSeconds);
        seconds -= seconds % FindSmallestShownUnit(seconds);
        if (seconds == _shownSeconds)
            return;
        _shownSeconds = seconds;
        label.LocalizedString = Write(TimeSpan.FromSeconds(seconds));
    }

    private int FindSmallestShownUnit(long seconds)
    {
        var unit = 0;
        while (unit < Units.Length - 1 && seconds < Units[unit])
            unit++;
        return Units[Math.Min(unit + (UseShortTimeSpan ? 0 : 1), Units.Length - 1)];
    }
}
