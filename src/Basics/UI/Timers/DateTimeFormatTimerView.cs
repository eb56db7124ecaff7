namespace Harborside.Game.UI;

/// <summary>A <see cref="DateTimeTimerView"/> that shows the remaining time inside a sentence.</summary>
public sealed class DateTimeFormatTimerView(QVBText label) : DateTimeTimerView(label)
{
    private ILocalizedString? _formatLocalization;

    protected override bool HidesSecondZero => true;

    public void StartTimer(DateTime endDateTime, ILocalizedString formatLocalization, bool useAntiCheatDateTime = true)
    {
        _formatLocalization = formatLocalization;
        StartTimer(endDateTime, useAntiCheatDateTime);
    }

    protected override ILocalizedString Write(TimeSpan time) => Localization.Format(_formatLocalization!, base.Write(time));
}
